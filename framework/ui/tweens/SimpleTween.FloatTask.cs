namespace Quoll;

public partial class SimpleTween
{
    /// <summary>The kind of target and its animated property. None is a timer.</summary>
    public enum Type
    {
        None,

        /// <summary>The graphic is switched off while it can't be seen.</summary>
        GraphicAlphaWithEnabled,
        CanvasGroupAlpha, TransformLocalScale,

        /// <summary>Changes at 0 and 1 only.</summary>
        ObjectActive, BehaviourEnabled,
        GraphicAlpha,
        TransformLocalPositionX, TransformLocalPositionY, TransformLocalPositionZ,
        TransformLocalEulerAnglesX, TransformLocalEulerAnglesY, TransformLocalEulerAnglesZ,
        TransformLocalScaleX, TransformLocalScaleY, TransformLocalScaleZ,
        RectTransformAnchoredPositionX, RectTransformAnchoredPositionY,
        RectTransformSizeX, RectTransformSizeY, RectTransformSizeDeltaX, RectTransformSizeDeltaY,
        RawImageUVOffsetU, RawImageUVOffsetV,
        ImageFillAmount,
        MAX,
    }

    public interface IComplete
    {
        void OnSimpleTweenComplete(Type type, EngineObject target, int data);
    }

    public interface IFloatProcess
    {
        void OnSimpleTweenFloatProcess(Type type, EngineObject target, int data, float value, bool isEnd);
    }

    /// <summary>A number on its way.</summary>
    public class FloatTask : PoolableObject<FloatTask>
    {
        public FloatInterpolator interp;
        public Type type;
        public EngineObject target;

        /// <summary>Passed on to the callbacks.</summary>
        public int data;
        public IComplete onComplate;
        public IFloatProcess onFloatProcess;

        /// <summary>Tells whether the pooled object still is the same tween.</summary>
        public int uniqID;
        public bool isRealTime;

        protected override void OnPool()
        {
            target = null;
            onComplate = null;
            onFloatProcess = null;
            uniqID = 0;
        }
    }
}
