namespace Quoll;

/// <summary>A graphic that is cut by masks only when told to, and whose edges a soft mask can fade.</summary>
public interface IGraphicEx
{
    void SetClipping(bool b);

    bool GetClipping();

    /// <summary>The soft mask that clips it.</summary>
    RectMask2DSoft rectMask2DSoft { get; set; }

    void SetMaterialDirty();
}
