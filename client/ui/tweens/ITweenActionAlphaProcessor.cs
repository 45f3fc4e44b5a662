namespace Quoll;

/// <summary>Has the last word on the alpha that a tween action writes.</summary>
public interface ITweenActionAlphaProcessor
{
    float ProcessAlpha(float alpha);
}
