namespace Game;

/// <summary>The bottles of a draw's presentation and the light behind them, by rarity from 1 on.</summary>
public sealed partial class GachaDirectionReference : Component
{
    [Saved] public SceneObject[] boxObjects = [], radialEffects = [];
}
