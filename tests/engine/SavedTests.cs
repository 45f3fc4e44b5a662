/*
 * Checks which values survive EngineObject.Copy and what becomes of the references among them. The
 * types at the top cover the kinds of saved member: private and inherited fields, properties,
 * generics, structs, plain objects, arrays, lists and references to components or scene objects.
 * SavedTests fills a Ship, copies it and compares both. References within the copied tree must
 * point into the copy, those outside stay, and plain saved objects are duplicated.
 */
namespace EngineTests;

public enum Weather { Calm, Storm }

public interface IAnchor;

[Saved]
public partial struct Ration
{
    public string Name;
    public int Count;
    public SceneObject? From;
}

[Saved]
public partial class Crew
{
    public int Size = 1;
    public Crew? Deputy;
    /// <summary>
    /// Marked so that the copy leaves it out though the class is saved: 9 in the original becomes 0
    /// in the copy.
    /// </summary>
    [NotSaved] private int unsaved;
    public int Unsaved { get => unsaved; set => unsaved = value; }
}

[Saved]
public partial class Box<T>
{
    public T[] Items = [];
}

public partial class Port<T> : Component
{
    [Saved] public Box<T> Spare = new();
    /// <summary>
    /// Saved although not public, and declared in a generic base class: Ship inherits it with T as
    /// string.
    /// </summary>
    [Saved] private protected T? Hold;
    public T? Cargo { get => Hold; set => Hold = value; }
}

public partial class Ship : Port<string>, IAnchor
{
    [Saved] private float speed = 2;
    [Saved] public Weather Weather;
    [Saved] public Vector3 Course;
    [Saved] public Color Paint { get; set; } = Color.White;
    [Saved] public Curve Sail = Curve.Constant(1);
    [Saved] public Crew? Crew;
    [Saved] public Ration[] Rations = [];
    [Saved] public List<string> Log = [];
    /// <summary>
    /// Flags may be null and stays null in a copy. Pennants is declared as not nullable, so its
    /// null comes back as an empty array.
    /// </summary>
    [Saved] public string[]? Flags;
    [Saved] public string[] Pennants = null!;
    [Saved] public Ship? Consort;
    /// <summary>
    /// The field's type is an interface, but it holds a component, which is re-pointed like any
    /// other.
    /// </summary>
    [Saved] public IAnchor? Anchor;
    [Saved] public Transform[] Masts = [];
    [Saved] public SceneObject? Harbour;
    /// <summary>
    /// Without the Saved mark it keeps its initial value in a copy: 5, not the 6 set on the
    /// original.
    /// </summary>
    public int RunTimeOnly = 5;

    public float Speed { get => speed; set => speed = value; }
}

public sealed class SavedTests : IDisposable
{
    public SavedTests() => Runtime.Reset();
    public void Dispose() => Runtime.Reset();

    [Fact]
    public void CopiesHaveTheSavedFieldsWithInnerReferencesRePointed()
    {
        var harbour = new SceneObject("harbour");
        // Only the ship and its mast are made as templates. The harbour is created before, outside
        // their tree, to serve as the outer reference.
        SceneObject.MakeTemplates = true;
        var root = new SceneObject("ship");
        var mast = new SceneObject("mast");
        mast.Transform.SetParent(root.Transform, false);
        SceneObject.MakeTemplates = false;
        var ship = root.Add<Ship>();
        var consort = mast.Add<Ship>();
        ship.Speed = 7;
        ship.Weather = Weather.Storm;
        ship.Course = new(1, 2, 3);
        ship.Paint = Color.Black;
        ship.Cargo = "salt";
        ship.Crew = new Crew { Size = 4, Deputy = new Crew(), Unsaved = 9 };
        ship.Rations = [new Ration { Name = "rum", Count = 2, From = mast }];
        ship.Log.Add("left");
        ship.Consort = consort;
        ship.Anchor = consort;
        ship.Masts = [mast.Transform];
        ship.Harbour = harbour;
        ship.RunTimeOnly = 6;

        // Copying a component copies its whole scene object with the children and returns the
        // matching component of the new one.
        var copy = EngineObject.Copy(ship);

        Assert.Equal((7, Weather.Storm, new Vector3(1, 2, 3), Color.Black, "salt"), (copy.Speed, copy.Weather, copy.Course, copy.Paint, copy.Cargo));
        var mastCopy = copy.Transform.Child(0);
        Assert.NotSame(mast.Transform, mastCopy);
        Assert.Same(mastCopy.Get<Ship>(), copy.Consort);
        Assert.Same(copy.Consort, copy.Anchor);
        Assert.Same(mastCopy, copy.Masts[0]);
        Assert.Same(harbour, copy.Harbour);
        Assert.Equal(("rum", 2), (copy.Rations[0].Name, copy.Rations[0].Count));
        // Re-pointing also reaches a reference inside a struct inside an array.
        Assert.Same(mastCopy.Owner, copy.Rations[0].From);
        Assert.Equal(5, copy.RunTimeOnly);
        // The curve is shared by both ships, unlike Crew and Log, so changing it in place would
        // affect both.
        Assert.Same(ship.Sail, copy.Sail);

        Assert.Equal((4, 1, 0), (copy.Crew!.Size, copy.Crew.Deputy!.Size, copy.Crew.Unsaved));
        // Changes to the copy must not show in the original, which still has a size of 4 and one
        // log entry.
        copy.Crew.Size = 8;
        copy.Log.Add("came");
        Assert.Equal((4, 1), (ship.Crew.Size, ship.Log.Count));
        Assert.Empty(copy.Pennants);
        Assert.Null(copy.Flags);
    }

    [Fact]
    public void APlainObjectThatHoldsItselfIsRefused()
    {
        var ship = new SceneObject("ship").Add<Ship>();
        ship.Crew = new Crew();
        // Plain objects are copied by value, so one that contains itself would never come to an
        // end. The copy refuses with an exception; once the circle is broken, the same ship can be
        // copied.
        ship.Crew.Deputy = ship.Crew;
        Assert.Contains("holds itself", Assert.Throws<InvalidOperationException>(() => EngineObject.Copy(ship)).Message);
        ship.Crew.Deputy = null;
        Assert.NotSame(ship.Crew, EngineObject.Copy(ship).Crew);
    }
}
