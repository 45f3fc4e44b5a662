namespace Quoll;

public partial class ProceduralEventData
{
    /// <summary>Something that happens at a moment of a motion: its kind, when, and its parameters by type.</summary>
    public sealed partial class EventInfo
    {
        /// <summary>The kind, as the enum of kinds names it.</summary>
        [Saved] public string name;

        /// <summary>Seconds from the beginning.</summary>
        [Saved] public float time;

        /// <summary>Only in this pass of a looping motion, counted from 0; -1: in each.</summary>
        [Saved] public int loop = -1;

        [Saved] public int[] intParams = [];
        [Saved] public float[] floatParams = [];
        [Saved] public string[] stringParams = [];
        [Saved] public int tagFlag;

        /// <summary>The kind as a number; -1 for none that is known.</summary>
        [NotSaved] public int enumValue = -1;

        public void Initialize()
        {
            var kinds = ProceduralEventFormatBase.formatEnumType;
            enumValue = !string.IsNullOrEmpty(name) && Enum.IsDefined(kinds, name) ? (int)Enum.Parse(kinds, name) : -1;
        }

        /// <summary>Whether there is a parameter of the type at the index.</summary>
        public bool IsValidParam(Type type, int index) => GetSaveType(type) switch
        {
            SaveType.intType => IsIn(intParams, index),
            SaveType.floatType => IsIn(floatParams, index),
            SaveType.stringType or SaveType.objectType => IsIn(stringParams, index),
            _ => false,
        };

        public int GetIntParamSafe(int index, int defaultValue = 0) => IsIn(intParams, index) ? intParams[index] : defaultValue;

        public float GetFloatParamSafe(int index, float defaultValue = 0) => IsIn(floatParams, index) ? floatParams[index] : defaultValue;

        public string GetStringParamSafe(int index, string defaultValue = null) => IsIn(stringParams, index) ? stringParams[index] : defaultValue;

        public bool GetBoolParamSafe(int index, bool defaultValue = false) => IsIn(intParams, index) ? intParams[index] != 0 : defaultValue;

        public T GetEnumParamSafe<T>(int index, T defaultValue = default) where T : struct, Enum =>
            IsIn(intParams, index) ? (T)Enum.ToObject(typeof(T), intParams[index]) : defaultValue;

        /// <summary>The asset that a text names, among those of the data.</summary>
        public EngineObject GetObjectParamSafe(int index, ProceduralEventData data, EngineObject defaultValue = null) =>
            IsIn(stringParams, index) ? data.GetObject(stringParams[index]) : defaultValue;

        /// <summary>The asset that a text names, among those of all data of the processor.</summary>
        public EngineObject GetObjectParamSafe(int index, ProceduralEventProcessor processor, EngineObject defaultValue = null) =>
            IsIn(stringParams, index) ? processor.GetObject(stringParams[index]) : defaultValue;

        private static bool IsIn(Array parameters, int index) => parameters is not null && (uint)index < (uint)parameters.Length;
    }
}
