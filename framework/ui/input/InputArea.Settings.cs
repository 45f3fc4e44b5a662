namespace Quoll;

public partial class InputArea
{
    /// <summary>Thresholds for the gestures. Lengths are pixels of a screen with 96 dpi.</summary>
    [Saved]
    public partial class Settings
    {
        /// <summary>Maximum number of pointers at a time; below 0 for no limit.</summary>
        public int inputMultiMax = 4;

        public float dragThresholdLength = 10;
        public float longThresholdTime = 0.8f;

        /// <summary>How many places of a pointer are kept.</summary>
        public int recordPositionNum = 30;

        /// <summary>
        /// The frames over which the speed of a flick is measured, and the last ones before the release that are left out.
        /// </summary>
        public int flickCheckFrameCount = 3, flickUnCheckFrameCount = 1;

        /// <summary>Pixels a second.</summary>
        public float flickThresholdSpeed = 300;

        /// <summary>The most seconds between the presses of two fingers of a pinch.</summary>
        public float pinchThresholdPressTime = 0.5f;

        /// <summary>The smallest distance between the two fingers.</summary>
        public float pinchThresholdWidth = 10;
    }
}
