/*
 * Freezes the player's animator for a moment and keeps the speeds that compete for it.
 * StartHitStop enters speed 0 under the HitStop type, UpdateHitStop counts the time, and End takes
 * the entry out again, so that the speed below it returns. Speeds set meanwhile through
 * SetAnimatorSpeed go into the same selector and wait there until the stop is over.
 */
namespace Game;

public partial class PlayerObject
{
    private readonly AnimatorSpeedSelector speedSelector = new();
    /// <summary>
    /// Must not become readonly: Start and Update would then change only a copy of the struct.
    /// </summary>
    private HitStop hitStop;

    // A weapon of the player's own trade is handled faster.
    private float specialtySpeed => equipCtrl != null && equipCtrl.isSpecialtyWeapon
        && (uint)equipCtrl.equipType < (uint)playerSetting.specialtyWeaponAnimSpeeds.Length ? playerSetting.specialtyWeaponAnimSpeeds[(int)equipCtrl.equipType] : 1;

    /// <summary>The animation stands still for a moment. Strengths go from 1 on; 0 is none.</summary>
    public void StartHitStop(int strength)
    {
        var stops = InGameSettingsManager.instance.selfController.hitStopParams;
        if (strength < 1 || stops.Length == 0) return;
        // Strengths above the table take its last entry: with 3 entries, strength 5 gives index 2.
        hitStop.Start(new HitStop.Param { target = animator, selector = speedSelector, duration = stops[int.Min(strength, stops.Length) - 1].duration });
    }

    private void UpdateHitStop() => hitStop.Update(Time.Delta);

    private void SetAnimatorSpeed(AnimatorSpeedSelector.Type type, float speed)
    {
        speedSelector.Set(type, speed);
        if (animator != null) animator.Speed = speedSelector.Select();
    }

    /// <summary>Freezes an animator for a moment.</summary>
    public partial struct HitStop
    {
        public bool isValid;
        public Param param;
        public float elapsedTime;

        public void Start(in Param param)
        {
            // A second hit during a stop replaces the duration and counts from 0 again; the times
            // don't add up.
            this.param = param;
            elapsedTime = 0;
            isValid = true;
            param.selector.Set(AnimatorSpeedSelector.Type.HitStop, 0);
            Apply();
        }

        public void Update(float deltaTime)
        {
            if (!isValid) return;
            elapsedTime += deltaTime;
            if (elapsedTime >= param.duration) End();
        }

        public void End()
        {
            // Needs an earlier Start, which sets the selector. The entry must go before Apply, or
            // Select would still give 0.
            param.selector.Remove(AnimatorSpeedSelector.Type.HitStop);
            Apply();
            isValid = false;
        }

        private readonly void Apply()
        {
            if (param.target != null) param.target.Speed = param.selector.Select();
        }

        [Saved]
        public partial struct Param
        {
            [NotSaved] internal Animator target;
            [NotSaved] internal AnimatorSpeedSelector selector;

            /// <summary>In seconds.</summary>
            public float duration;
        }
    }

    /// <summary>Speeds that several sources want for the animation. The last type that has one counts.</summary>
    public class AnimatorSpeedSelector
    {
        private readonly IntKeyDictionary<float> typeSpeeds = new((int)Type.Max);

        public enum Type { Act, SubAct, HitStop, Max }

        public void Set(Type type, float speed) => typeSpeeds.Add((int)type, speed, overwrite: true);

        public void Remove(Type type) => typeSpeeds.Remove((int)type);

        /// <summary>
        /// The list is in the order of the keys, so with SubAct at 1.2 and HitStop at 0 this gives
        /// 0, and 1.2 once HitStop is removed.
        /// </summary>
        public float Select() => typeSpeeds.list.count > 0 ? typeSpeeds.list.Back().value : 1;
    }
}
