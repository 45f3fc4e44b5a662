namespace Game;

/// <summary>A flying shot. It asks its shooter whether a touched object counts as hit.</summary>
public partial class BulletObject : Component
{
    private CapsuleCollider _collider;
    private SceneObject model;
    private IBulletProcessor processor;
    private bool isInitialized;

    public int uniqID { get; private set; }

    /// <summary>The id of the shooter.</summary>
    public int userID { get; private set; }

    /// <summary>Seconds since the shot.</summary>
    public float elapsedTime { get; private set; }

    public BulletControllerBase controller { get; } = new();
    public BulletData data { get; private set; }
    public RigidBody _rigidbody { get; private set; }

    /// <summary>Starts the flight.</summary>
    public virtual void Initialize(BulletData data, Vector3 position, Quaternion rotation, int uniqID, int userID, IBulletProcessor processor)
    {
        this.uniqID = uniqID;
        this.userID = userID;
        this.processor = processor;
        elapsedTime = 0;
        Show(data);
        Transform.LocalScale = Vector3.One;
        Transform.Position = position;
        Transform.Rotation = rotation;
        Owner.ActiveSelf = true;
        controller.Initialize(this, data);
        isInitialized = true;
    }

    /// <summary>Makes the effects before the first shot.</summary>
    public void MakeReady(BulletData data) => Show(data);

    /// <param name="removeNow">The bullet can be used again at once. Otherwise its manager still finds it.</param>
    public virtual void OnEnd(bool removeNow)
    {
        if (isInitialized)
        {
            isInitialized = false;
            Owner.ActiveSelf = false;
            var judge = processor;
            processor = null;
            if (EngineObject.Exists(judge)) judge.OnDeleteBullet(this);
        }
        if (removeNow) BulletManager.instance?.OnDelete(this);
    }

    protected override void OnCreate()
    {
        _rigidbody = Owner.GetOrAdd<RigidBody>();
        _rigidbody.UseGravity = false;
        _rigidbody.Freeze = Freeze.Rotation;
        _collider = Add<CapsuleCollider>();
        _collider.IsTrigger = true;
    }

    protected override void OnFrame()
    {
        if (!isInitialized) return;
        elapsedTime += Time.Delta;
        controller.Update();
        if (data.life <= elapsedTime) OnEnd(removeNow: true);
    }

    protected override void OnAreaEnter(Collider other)
    {
        if (!isInitialized || !EngineObject.Exists(processor)) return;
        var result = processor.OnHitBulletCollider(this, other);
        if (result != BulletHitResult.None && data.isHitDestroy) OnEnd(result == BulletHitResult.ImmediateRemove);
    }

    /// <summary>A bullet keeps its model for the next shot of its kind.</summary>
    private void Show(BulletData data)
    {
        if (this.data == data) return;
        this.data = data;
        Destroy(model);
        model = InstantiateUtility.Instantiate(data.model, Transform);
        _collider.Center = data.colliderOffset;
        _collider.Radius = data.radius;
        _collider.Height = data.height;
    }
}
