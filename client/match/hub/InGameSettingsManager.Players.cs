namespace Game;

public partial class InGameSettingsManager
{
    /// <summary>How characters of players move and look.</summary>
    [Saved]
    public partial class PlayerObject
    {
        public float speedRate = 3;

        /// <summary>While weakened or poisoned.</summary>
        public float weaknessSpeedRate = 1;

        public Vector3 modelAdjustLocalAngle;
        public PhysicsMaterial physicMaterial;

        // By CapsuleEffectType
        public Color[] capsuleFxColors = new Color[12];
        public EffectSetting[] buffFxSettings = CreateEffectSettings();

        public SceneObject footprintsEffectPrefab, footprintsSmokeEffectPrefab;

        // For a weapon of the player's own trade
        public SceneObject specialtyWeaponEffectPrefab;
        public Color[] specialtyWeaponFxColors = new Color[5];
        public float[] specialtyWeaponAnimSpeeds = new float[5];

        public Material selfStealthMaterial, otherStealthMaterial;

        /// <summary>
        /// Drawn before a player whom one can see through, and before his ghost. Only their surface shows then, and not the face behind
        /// the hair.
        /// </summary>
        public Material veil;

        /// <summary>By the place in the match's list of players.</summary>
        public Color[] playerColors = new Color[5];

        /// <summary>Seconds from one stamp to the next.</summary>
        public float stampInterval = 3;

        public SceneObject bowAimPrefab;

        /// <summary>Lies at the feet of the player's own character.</summary>
        public SceneObject selfMarkPrefab;
        public EffectSetting kiraModelFxSetting;

        /// <summary>The speed while attacking.</summary>
        public float attackMoveRate = 0.5f;

        private static EffectSetting[] CreateEffectSettings()
        {
            var settings = new EffectSetting[12];
            for (int i = 0; i < settings.Length; i++) settings[i] = new EffectSetting();
            return settings;
        }

        [Saved]
        public partial class EffectSetting
        {
            public string name = "";
            public Color color = Color.White;

            /// <summary>The effect shrinks before its buff ends, and is gone with it.</summary>
            public bool haveSizeDownTween;
        }
    }

    /// <summary>How the player's own input becomes movement.</summary>
    [Saved]
    public partial class SelfController
    {
        public Command[] commands = [];

        /// <summary>The stick's ways at which the character starts to walk and reaches its full speed.</summary>
        public float moveDragMin = 0.2f, moveDragMax = 0.8f;

        // The look at the ground ahead
        public float groundCheckForwardDistance = 0.3f, groundCheckThreshold = 0.15f, groundCheckDistance = 1.5f;
        public float sideCheckAngle = 45;

        /// <summary>Seconds in which a dropped item can't be picked up again.</summary>
        public float invalidItemContactTime = 0.2f;

        /// <summary>From weak to strong.</summary>
        public global::Game.PlayerObject.HitStop.Param[] hitStopParams =
            [new() { duration = 0.15f }, new() { duration = 0.3f }, new() { duration = 0.45f }];

        [Saved]
        public partial class Command
        {
            public string name = "";
            public bool isCancelable;
            public float inputDelayTime;
        }
    }
}
