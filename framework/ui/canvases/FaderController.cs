namespace Quoll;

/// <summary>
/// How the screen is covered and uncovered. The manager calls it at fixed points; by itself it lets the fader's colour come
/// and go.
/// </summary>
public class FaderController
{
    /// <summary>May put a graphic of its own on the canvas.</summary>
    public virtual void Initialize(UISystemManager mgr, in CanvasItem canvas, ref Graphic graphic, ref MoveFloat anim) { }

    public virtual void Clear() { }

    /// <summary>Called for every request to cover the screen, and once more when the fade begins.</summary>
    public virtual void FadeOut(int type, UISystemManager mgr, in CanvasItem canvas, Graphic graphic, ref MoveFloat anim) { }
    public virtual void StartFadeOut(int type, bool instant, UISystemManager mgr, in CanvasItem canvas, Graphic graphic, ref MoveFloat anim) { }

    public virtual void FadeIn(int type, UISystemManager mgr, in CanvasItem canvas, Graphic graphic, ref MoveFloat anim) { }
    public virtual void StartFadeIn(int type, UISystemManager mgr, in CanvasItem canvas, Graphic graphic, ref MoveFloat anim) { }

    protected virtual void OnFadeOutEnd() { }
    protected virtual void OnFadeInEnd() { }

    /// <summary>The screen is covered, or begins to appear again.</summary>
    public virtual void Callback(bool isOut)
    {
        if (isOut) OnFadeOutEnd();
    }

    /// <summary>Once a frame.</summary>
    public virtual void OnUpdate(UISystemManager mgr, float dt, in CanvasItem canvas, Graphic graphic, ref MoveFloat anim) =>
        DefaultUpdate(mgr, dt, canvas, graphic, ref anim);

    protected virtual void DefaultUpdate(UISystemManager mgr, float dt, in CanvasItem canvas, Graphic graphic, ref MoveFloat anim)
    {
        if (!canvas.sceneObject.ActiveSelf || !anim.isMoving) return;
        anim.Update(dt);
        DefaultGraphicUpdate(mgr, dt, canvas, graphic, ref anim);
        if (anim.isMoving) return;
        if (anim.target != 0)
        {
            mgr.UpdateNoRenderingCanvases();
            mgr.__CallbackFader(true);
        }
        else
        {
            canvas.sceneObject.ActiveSelf = false;
            OnFadeInEnd();
        }
    }

    protected virtual void DefaultGraphicUpdate(UISystemManager mgr, float dt, in CanvasItem canvas, Graphic graphic, ref MoveFloat anim) =>
        graphic.Color = graphic.Color with { A = anim.now };
}
