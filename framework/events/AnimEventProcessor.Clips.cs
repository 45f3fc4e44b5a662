/*
 * Links states to the clips whose events they run. InitializeClipReference records the
 * controller's clips and gives each layer an entry per clip, keyed by the hash of the original
 * name. LoadEvents looks a state up there and compares the hash of the clip that plays with those
 * of the event data.
 */
namespace Quoll;

// Events can also hang on clips. A state's clip is found by its name, which is that of the state; the events go by the clip
// that plays in its place.
public partial class AnimEventProcessor
{
    private static readonly System.Collections.Generic.List<AnimationClip> foundClips = [];

    /// <summary>After the animator's controller was given other clips.</summary>
    public void OnChangeAnimatorOverrideClip()
    {
        // The layers' entries hold these same references, so they see the change. Events already
        // loaded stay until the next change of motion.
        if (animator == null || !isValidClipInfo || animator.Controller == null) return;
        for (int i = 0; i < clipReferences.count; i++) SetOverride(clipReferences.datas[i], animator.Controller);
    }

    /// <summary>
    /// The layers must have been added before, since each gets its own entries. The references are
    /// shared between them and are released through clipReferences.
    /// </summary>
    private void InitializeClipReference()
    {
        var controller = animator.Controller;
        if (controller == null) return;
        controller.GetClips(foundClips);
        foreach (var clip in foundClips)
        {
            var reference = ClipReference.Get();
            (reference.originalClip, reference.originalClipHash) = (clip, Animator.Hash(clip.Name));
            SetOverride(reference, controller);
            clipReferences.Add(reference);
        }
        foundClips.Clear();

        for (int i = 0; i < layerInfos.count; i++)
            for (int k = 0; k < clipReferences.count; k++)
            {
                var reference = clipReferences.datas[k];
                if (reference.originalClipHash == 0) continue;
                var clips = StateToClips.Get();
                clips.stateHash = reference.originalClipHash;
                clips.stateUseClips.Add(reference);
                layerInfos.datas[i].stateToClipsList.Add(clips);
            }
    }

    private static void SetOverride(ClipReference reference, AnimationController controller)
    {
        // Starting from the original drops an earlier replacement, and covers a clip that has
        // none.
        reference.overrideClip = reference.originalClip;
        foreach (var pair in controller.Overrides)
        {
            if (pair.Original != reference.originalClip) continue;
            if (pair.Override != null) reference.overrideClip = pair.Override;
            break;
        }
        // ClipInfo hashes its names in this way too, while the original's hash has to match the
        // animator's state hashes.
        reference.overrideClipHash = Hash.GetHashCode(reference.overrideClip.Name, 0);
    }

    /// <summary>
    /// Gives null for a state without a clip of its name; of several entries with one hash, the
    /// first counts.
    /// </summary>
    private static StateToClips GetStateToClips(int stateHash, LayerInfo layer)
    {
        for (int i = 0; i < layer.stateToClipsList.count; i++)
            if (layer.stateToClipsList.datas[i].stateHash == stateHash) return layer.stateToClipsList.datas[i];
        return null;
    }
}
