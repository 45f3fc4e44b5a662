namespace Quoll;

public partial class SimpleTween
{
    /// <summary>The kind of target and its animated property. None changes nothing and only calls back.</summary>
    public enum Type
    {
        None,

        /// <summary>Also disables the graphic while its alpha is 0.</summary>
        GraphicAlphaWithEnabled,
        CanvasGroupAlpha, TransformLocalScale,

        /// <summary>Off at 0, on at 1, unchanged between them.</summary>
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

    /// <summary>One running tween.</summary>
    public class FloatTask : PoolableObject<FloatTask>
    {
        public FloatInterpolator interp;
        public Type type;
        public EngineObject target;

        /// <summary>The caller's own number, handed to the callbacks.</summary>
        public int data;
        public IComplete onComplate;
        public IFloatProcess onFloatProcess;

        /// <summary>Differs for each tween, even when the pool hands out the same object again.</summary>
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
