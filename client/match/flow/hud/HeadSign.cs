namespace Game;

/// <summary>
/// A sign over a player's head. The game places, shows and hides the sign itself. The <see cref="SignCrowd"/> moves and fades its
/// content, so that signs don't cover the players or each other.
/// </summary>
public partial class HeadSign : Component
{
    /// <summary>The first ones find their places first.</summary>
    public enum Kind { Heart, Bubble, Plate }

    private const float easeSeconds = 0.05f;

    // In metres
    private const float step = 1.5f, heartHeight = 0.7f;

    /// <summary>
    /// In the world signs are drawn a hundred units to a metre. Far or near, they stay within these parts of their size.
    /// </summary>
    private const float unit = 0.01f, smallest = 0.78f, largest = 1.1f;

    /// <summary>The point of a bubble sticks out this far when the bubble has its usual place. Bubbles leave so much room round them.</summary>
    public const float pointLength = 13;

    // The point begins inside the bubble, where its round ends are as wide as the point.
    private const float pointRoot = 4;

    // Further away from him the point only shows the way.
    private const float longestPoint = 90;

    /// <summary>Up to this much haze a plate is as clear as ever; from this much on it is gone.</summary>
    private const float clearHaze = 0.6f, thickHaze = 0.72f;

    [Saved] public Kind kind;

    /// <summary>The part that moves, and the rectangle that other signs must not cover.</summary>
    [Saved] public UITransform body, area;

    /// <summary>The body's own canvas in the world; bubbles have none.</summary>
    [Saved] public Canvas canvas;

    /// <summary>Fades the body; null for signs that always stay.</summary>
    [Saved] public CanvasGroup group;

    /// <summary>Goes on pointing to the player, wherever the sign moves: the point of a bubble, the arrow of a heart. May be missing.</summary>
    [Saved] public UITransform point;

    /// <summary>Keeps a bubble over its speaker.</summary>
    [Saved] public TransformTracker tracker;

    /// <summary>The red mark on some bubbles, and how far it sticks out of the area to the right and up.</summary>
    [Saved] public SceneObject mark;
    [Saved] public Vector2 markReach;

    /// <summary>The player below the sign.</summary>
    public int playerId;

    /// <summary>How far his heart has moved, and his name and his words with it.</summary>
    public Vector2 heartShift;

    /// <summary>
    /// The whole part is 0 for the player's own target, 1 for fallen players, 2 for other people and 3 for bots. The fraction grows with the
    /// distance.
    /// </summary>
    public float rank;

    /// <summary>The sign's own place and half size on the HUD, and how far the crowd moves it.</summary>
    public Vector2 center, half, shift;
    public float alpha = 1;

    /// <summary>
    /// Its speaker stands right before the player. The place over his head is the player's body, so the bubble points to the speaker himself.
    /// </summary>
    public bool isBeforeSelf;

    /// <summary>The crowd hides the name of the person who speaks in this bubble. It stays so until he has said it.</summary>
    public bool isNameHidden;

    /// <summary>How far it has moved so far.</summary>
    public Vector2 seenShift { get; private set; }

    private Vector2 home;
    private float pixelsPerMetre, clearness = 1, seenAlpha = 1;

    /// <summary>Part of its full size.</summary>
    public float size { get; set; } = 1;

    /// <summary>The plate of the player's target comes before all others.</summary>
    public int order => kind == Kind.Plate && rank < 1 ? -1 : (int)kind;

    public Vector2 place => center + shift;

    /// <summary>Over the player of this client.</summary>
    public bool isOwn => PlayerManager.isValid && PlayerManager.instance.selfPlayer is { } self && self.id == playerId;

    /// <summary>Over somebody who is down.</summary>
    public bool isOfFallen => (int)rank == 1;

    /// <summary>Over another person, whom the player may know, and who is neither down nor his target.</summary>
    public bool isOfPerson => (int)rank == 2 && !isOwn;

    private bool isInWorld => kind != Kind.Bubble;

    /// <summary>True where fog hides things, and their signs with them.</summary>
    public static bool IsLostInHaze(Vector3 position) => GetHaze(position) > thickHaze;

    /// <summary>Finds its place on the HUD. False when there is nothing to see.</summary>
    public bool Measure()
    {
        if (!area.Owner.Active) return false;
        if (!isInWorld)
        {
            var screen = (UITransform)Transform;
            center = new Vector2(screen.LocalPosition.X, screen.LocalPosition.Y) + home;
            half = area.Size / 2;
            if (mark == null || !mark.ActiveSelf) return true;
            center += markReach / 2;
            half += markReach / 2;
            return true;
        }
        var position = Transform.Position;
        if (!UIManager.WorldToCanvas(position, out var middle)) return false;
        UIManager.WorldToCanvas(position + RenderManager.instance.mainCamera.Transform.Right, out var aside);
        pixelsPerMetre = aside.X - middle.X;
        KeepSharp();
        // Haze hides names as it hides things, but nobody who needs help.
        if (kind == Kind.Plate) clearness = isOfFallen ? 1 : GetClearness(GetHaze(position));
        center = new Vector2(middle.X, middle.Y);
        half = area.Size / 2 * (scale * pixelsPerMetre);
        return pixelsPerMetre > 0;
    }

    /// <summary>Moves on toward what the crowd has made of it.</summary>
    /// <param name="taken">Places that the point of a bubble must not cross.</param>
    public void Ease(float time, System.Collections.Generic.List<SignCrowd.Box> taken)
    {
        float part = 1 - MathF.Exp(-time / easeSeconds);
        seenShift += (shift - seenShift) * part;
        seenAlpha += (alpha - seenAlpha) * part;
        if (group != null) group.Alpha = seenAlpha * clearness;
        if (isInWorld)
        {
            // The sign faces the camera, so its right is on the left of the screen.
            body.LocalPosition = new Vector3(-seenShift.X, seenShift.Y, 0) / pixelsPerMetre;
            body.LocalScale = new Vector3(scale);
            if (kind == Kind.Plate) ComeNearer();
            if (point != null) PointDown();
            return;
        }
        body.AnchoredPosition = home + seenShift;
        if (point != null) PointToSpeaker(taken);
    }

    protected override void OnCreate() => home = isInWorld ? Vector2.Zero : body.AnchoredPosition;

    // The next sign must begin at its own place, not where this one has moved.
    protected override void OnDisabled() => (shift, seenShift, seenAlpha, isNameHidden) = (Vector2.Zero, Vector2.Zero, 1, false);

    /// <summary>Moves the plate toward the camera, so that no trunk beside the player covers it. Its size on the screen stays.</summary>
    private void ComeNearer()
    {
        var eye = RenderManager.instance.mainCamera.Transform.Position;
        float part = 1 - step / float.Max(Vector3.Distance(eye, body.Position), step * 2);
        body.Position = Vector3.Lerp(eye, body.Position, part);
        body.LocalScale *= part;
    }

    /// <summary>
    /// Draws the point from the bubble's edge to where it ends while the bubble hangs right over its speaker. It ends before whatever lies between.
    /// </summary>
    private void PointToSpeaker(System.Collections.Generic.List<SignCrowd.Box> taken)
    {
        float radius = area.Height / 2, reach = float.Max(area.Width / 2 - radius, 0);
        var body = tracker.body - home - seenShift;
        var end = isBeforeSelf ? body : tracker.way + heartShift - new Vector2(0, radius + pointLength) - seenShift;
        var from = GetStart(end);
        // A bubble that lies over his head points to the rest of him.
        if (Vector2.Distance(from, end) < radius) from = GetStart(end = body);
        float distance = Vector2.Distance(from, end);
        if (distance < radius)
        {
            point.Height = 0; // the bubble lies over him while it is on its way
            return;
        }
        var way = (end - from) / distance;
        float longest = tracker.isAtEdge ? pointLength : longestPoint;
        var screen = new Vector2(Transform.LocalPosition.X, Transform.LocalPosition.Y) + home + seenShift;
        foreach (var box in taken) longest = float.Min(longest, box.GetDistance(screen + from, way) - radius);
        point.AnchoredPosition = from + way * (radius - pointRoot);
        point.Height = float.Min(distance - radius, float.Max(longest, pointLength)) + pointRoot;
        point.LocalEuler = new Vector3(0, 0, float.RadiansToDegrees(MathF.Atan2(way.X, -way.Y)));

        Vector2 GetStart(Vector2 to) => new(float.Clamp(to.X, -reach, reach), 0);
    }

    private void PointDown()
    {
        var way = -seenShift - new Vector2(0, heartHeight * pixelsPerMetre);
        point.LocalEuler = new Vector3(0, 0, float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)));
    }

    private static float GetHaze(Vector3 position) =>
        RenderSettings.Current.HazeAt(Vector3.Distance(position, RenderManager.instance.mainCamera.Transform.Position));

    // A plate whose name can't be read any more would be an empty patch.
    private static float GetClearness(float haze) => float.Clamp((thickHaze - haze) / (thickHaze - clearHaze), 0, 1);

    /// <summary>Draws letters about as large as they are seen; smaller ones lose their strokes in a small window.</summary>
    private void KeepSharp()
    {
        float sharpness = Screen.Width / UIManager.instance.canvasSize.X;
        if (canvas.ScaleFactor != sharpness) canvas.ScaleFactor = sharpness;
    }

    // In a small window, where the HUD is small too, the smallest letters could not be read.
    private float scale => size * float.Clamp(unit * pixelsPerMetre, float.Clamp(smallest / canvas.ScaleFactor, smallest, largest), largest) / pixelsPerMetre;
}
