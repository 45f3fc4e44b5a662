/*
 * Answers new touches with effects while fewer than four are active and time runs at normal scale.
 * OnCreate starts loading the template, and touches are ignored until it is there. OnFrame hands
 * new touches to PopEffect, then updates the active effects and moves ended ones to the inactive
 * list, where PopEffect looks before Make instantiates another.
 */
namespace Game;

/// <summary>A little splash wherever a finger comes down.</summary>
public sealed class TouchEffect : AssetLoader
{
    private const int MaxEffectCount = 4;

    private readonly List<EffectCtrl> activeEffects = new(), inactiveEffects = new();
    private AssetLoadObject template;

    public void PopEffect(Vector2 position)
    {
        if (isLoading) return;
        var effect = inactiveEffects.PopBack();
        if (effect == null) effect = Make();
        if (effect == null) return;
        effect.Owner.ActiveSelf = true;
        UIManager.instance.frontEffectCanvas.transform.ScreenToLocal(position, UIManager.instance.uiCamera, out var place);
        effect.Transform.LocalPosition = new Vector3(place, 0);
        activeEffects.Add(effect);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        template = Load<SceneObject>(new AssetPath("xor/one/ef_prefab/ef_10000000"));
    }

    protected override void OnFrame()
    {
        if (activeEffects.count < MaxEffectCount && Time.Scale == 1)
            for (int i = 0; i < Input.Touches.Count; i++)
                if (Input.Touches[i].Began) PopEffect(Input.Touches[i].Position);

        // Runs backwards because RemoveAt shifts later entries down: with index 1 of 3 removed,
        // the old index 2 moves to 1, but it has already been updated.
        for (int i = activeEffects.count - 1; i >= 0; i--)
        {
            var effect = activeEffects.datas[i];
            effect.OnUpdate();
            if (!effect.isEnd) continue;
            activeEffects.RemoveAt(i);
            effect.Owner.ActiveSelf = false;
            inactiveEffects.Add(effect);
        }
    }

    private EffectCtrl Make()
    {
        var copy = InstantiateUtility.Instantiate(template.GetAsset<SceneObject>(), UIManager.instance.frontEffectCanvas.transform);
        if (copy == null) return null;
        var effect = copy.Get<EffectCtrl>();
        // Without an EffectCtrl the copy could not be updated or reused, so PopEffect gets null
        // and shows nothing.
        if (effect == null) Destroy(copy);
        else Utility.SetSortingOrder(effect.Transform, UIManager.instance.frontEffectCanvas.canvas.SortingOrder);
        return effect;
    }
}
