namespace Quoll;

public partial class AnimEventProcessor
{
    /// <summary>Runs the events that the animator has passed since the last frame.</summary>
    public void OnUpdateEvent()
    {
        if (!EngineObject.Exists(owner) || animator == null) return;
        for (int i = 0; i < layerInfos.count; i++)
        {
            var layer = layerInfos.datas[i];
            var (current, next) = (animator.Current(layer.layerIndex), animator.Next(layer.layerIndex));
            bool isFading = animator.IsFading(layer.layerIndex);
            if (isFading && current.FullHash == next.FullHash && current.Passes == next.Passes) continue;

            if (layer.chengeMotionFlag)
            {
                // The animator takes a change up with its next evaluation.
                if (current.FullHash == layer.changeMotionState.FullHash && current.Passes == layer.changeMotionState.Passes) continue;
                layer.chengeMotionFlag = false;
                layer.changingStateHash = 0;
            }

            var state = isFading ? next : current;
            if (state.NameHash != layer.stateHash)
            {
                BeginCheckSuspendedReflexive();
                bool goesOn = OnChangeMotion(state.NameHash, layer, isExplicit: false, fixedTime: 0);
                if (EndCheckSuspendedReflexive()) return;
                if (!goesOn) continue;
            }
            ProgressStateEvent(layer, state);
        }
    }

    private bool OnChangeMotion(int stateHash, LayerInfo layer, bool isExplicit, float fixedTime)
    {
        if (layer is null || animator == null) return true;
        if (!FinishState(layer)) return false;

        layer.stateHash = stateHash;
        ReleaseAll(layer.eventParams);
        (layer.beforeTime, layer.beforeNormalizedTime) = (-1, 0);
        layer.changingStateHash = isExplicit ? stateHash : 0;
        layer.changeMotionState = animator.Current(layer.layerIndex);
        layer.chengeMotionFlag = true;
        if (isExplicit) layer.disableToNextChange = false;
        layer.isDirtyExecuteEvent = false;

        LoadEvents(layer);
        if (onChangeMotionCallback is not null)
        {
            Begin(layer);
            onChangeMotionCallback(stateHash, layer.layerIndex);
            if (End(layer)) return false;
        }
        if (layer.eventParams.count == 0) return true;

        if (!ExecuteEvent(layer, first, anyPass)) return false;
        if (isExplicit && fixedTime != 0)
        {
            layer.isDirtyExecuteEvent = true;
            return true;
        }
        return ExecuteEvent(layer, 0, 0);
    }

    /// <summary>Runs the events still due in the last moment of the layer's motion, then its end events.</summary>
    private bool FinishState(LayerInfo layer)
    {
        layer.suspendReflexiveFlags.Fill(true);
        return ProgressDeltaStateEvent(layer) && ExecuteEvent(layer, last, anyPass);
    }

    // Goes from the last data to the first.
    private void LoadEvents(LayerInfo layer)
    {
        var clips = isValidClipInfo ? GetStateToClips(layer.stateHash, layer)?.stateUseClips : null;
        for (int i = animEventDataList.count - 1; i >= 0; i--)
        {
            var data = animEventDataList.datas[i];
            bool matched = false;
            foreach (var info in data.stateInfos)
            {
                if (info.nameHash != layer.stateHash || info.layerHash != layer.layerHash) continue;
                matched = true;
                Load(layer, info, data);
                break;
            }
            if (clips is { count: > 0 })
                foreach (var info in data.clipInfos)
                {
                    if (!IsClipOf(info, clips)) continue;
                    matched = true;
                    Load(layer, info, data);
                    if (clips.count < 2) break;
                }
            if (singleEventMode && matched) return;
        }
    }

    private static void Load(LayerInfo layer, AnimEventData.AnimInfo info, AnimEventData data)
    {
        var param = EventParam.Get();
        (param.animInfo, param.baseAnimEventData) = (info, data);
        layer.eventParams.Add(param);
    }

    private static bool IsClipOf(AnimEventData.ClipInfo info, List<ClipReference> clips)
    {
        for (int i = 0; i < clips.count; i++)
            if (info.nameHash != 0 && info.nameHash == clips.datas[i].overrideClipHash) return true;
        return false;
    }

    /// <summary>Runs the events between the last progress and a state of the animator, or so many seconds after it.</summary>
    private bool ProgressStateEvent(LayerInfo layer, in MotionInfo state, float extraTime = 0)
    {
        if (animator == null || layer.eventParams.count == 0 || state.NameHash != layer.stateHash || float.IsInfinity(state.Length)) return true;
        // Events stand at the times of the clip itself, whatever the speeds.
        float length = state.Length * state.Speed * animator.Speed;
        if (!(length > 0)) return true;

        float now = state.Passes;
        if (extraTime > 0) now += animator.Speed * extraTime / length;
        float before = layer.beforeNormalizedTime;
        layer.beforeTime = Time.Now;
        layer.beforeNormalizedTime = now;
        layer.beforeAnimatorState = state;
        if (now < before) return true;

        int pass = PassOf(now), passBefore = PassOf(before);
        if (passBefore < pass && extraTime > 0) (pass, now) = (passBefore, passBefore + 1);
        for (int i = passBefore; i < pass; i++)
        {
            if (!ExecuteEvent(layer, length, i)) return false;
            if (!state.Loops) continue;
            for (int k = 0; k < layer.eventParams.count; k++) layer.eventParams.datas[k].eventIndex = 0;
        }
        return ExecuteEvent(layer, length * (now - pass), pass);
    }

    /// <summary>Runs the events of the time since the last progress, one frame at most. After this the motion is gone.</summary>
    private bool ProgressDeltaStateEvent(LayerInfo layer) =>
        layer.eventParams.count == 0 || layer.beforeTime < 0 || layer.beforeTime == Time.Now
        || ProgressStateEvent(layer, layer.beforeAnimatorState, Time.Delta);

    /// <summary>The moment at which a pass ends still belongs to it.</summary>
    private static int PassOf(float normalizedTime)
    {
        int pass = (int)MathF.Floor(normalizedTime);
        return normalizedTime > 0 && pass == normalizedTime ? pass - 1 : pass;
    }

    /// <summary>Runs the events up to a time of the clip, in one pass of it or in any.</summary>
    private bool ExecuteEvent(LayerInfo layer, float now, int pass)
    {
        if (layer.eventParams.count == 0 || layer.disableToNextChange) return true;
        bool isSkipPast = layer.isDirtyExecuteEvent;
        layer.isDirtyExecuteEvent = false;
        bool goesOn = true;
        for (int i = 0; goesOn && i < layer.eventParams.count; i++)
        {
            var param = layer.eventParams.datas[i];
            // An event may mute the layer or replace its motion, and with it the list that is walked here.
            while (goesOn && !layer.disableToNextChange
                && TakeDueEvent(param.animInfo.eventInfos, ref param.eventIndex, now, pass) is { } info)
                if (!isSkipPast || info.time >= now) goesOn = Deliver(layer, param, info);
        }
        return goesOn;
    }

    private bool Deliver(LayerInfo layer, EventParam param, ProceduralEventData.EventInfo info)
    {
        if (!EngineObject.Exists(owner)) return true;
        Begin(layer);
        currentAnimEventData = param.baseAnimEventData;
        owner.OnProceduralEvent(this, info);
        currentAnimEventData = null;
        return !End(layer);
    }

    private void Begin(LayerInfo layer)
    {
        BeginCheckSuspendedReflexive();
        layer.suspendReflexiveFlags.Insert(0, false);
    }

    /// <summary>True when the layer's pass must stop.</summary>
    private bool End(LayerInfo layer) => EndCheckSuspendedReflexive() | layer.suspendReflexiveFlags.PopFront();
}
