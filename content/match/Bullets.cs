namespace Game.Content;

/// <summary>Everything that is shot. So far these are only arrows.</summary>
public sealed class Bullets : ContentPart
{
    public override void Build(Pack pack)
    {
        // The model stands upright, but arrows fly forward. What hits is as high as a head; the model shows at the height of the bow.
        var model = new SceneObject("arrow");
        PropTemplate.AddModel(model, "model", "arrow").Transform.LocalEuler = new Vector3(90, 0, 0);
        model.Transform.LocalPosition = new Vector3(0, -0.5f, -0.3f);
        pack.Add("xor/one/bullet/" + PlayerObject.arrowBulletName, new BulletData
        {
            model = model, radius = 0.12f, height = 0.24f, life = 0.9f, speed = 14, speedAnim = Curve.Constant(1),
        });
    }
}
