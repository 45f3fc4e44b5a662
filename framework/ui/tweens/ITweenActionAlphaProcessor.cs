namespace Quoll;

/// <summary>Modifies the alpha that a tween action writes.</summary>
public interface ITweenActionAlphaProcessor
{
    float ProcessAlpha(float alpha);
}
