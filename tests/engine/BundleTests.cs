/*
 * Checks that assets and templates survive the way through a bundle: BundleWriter turns them into
 * bytes, Bundle.Open checks these, and Load makes new objects from them. Template, ShipTemplate
 * and Pack build the input. WithContent alters a finished file and renews its checksum, so that
 * the change reaches the code that reads the content. Open bundles, built-in resources and logged
 * errors outlast a single call, so the runtime is reset before and after each test, and tests that
 * cause errors take them from the log.
 */
using System.Buffers.Binary;
using System.Text;

namespace EngineTests;

/// <summary>
/// Without members: it lets tests ask for an asset by an interface instead of its class.
/// </summary>
public interface IChart;

public partial class Chart : DataAsset, IChart
{
    [Saved] public string Title = "";
    [Saved] public float[] Depths = [];
    [Saved] public Chart? Next;
    [Saved] public SceneObject? Landmark;
    public readonly List<string> Calls = [];

    /// <summary>
    /// Notes the title of Next, which shows whether references are already filled in when this is
    /// called.
    /// </summary>
    protected override void OnCreate() => Calls.Add("create " + Next?.Title);
    protected override void OnEnabled() => Calls.Add("enabled");
    protected override void OnDisabled() => Calls.Add("disabled");
}

// Two versions of one class, under names of one length.
public partial class RaftV1 : DataAsset
{
    [Saved] public int Logs;
    [Saved] public string Gone = "";
    /// <summary>
    /// An array of structs and, below, an object: a reader that doesn't know these fields must
    /// still find where they end, or it would misread Size.
    /// </summary>
    [Saved] public Ration[] AlsoGone = [];
    [Saved] public Crew? GoneToo;
    [Saved] public float Size;
    [Saved] public int Kind;
}

public partial class RaftV2 : DataAsset
{
    [Saved] public float Size;
    /// <summary>
    /// Not in the older class, so the 3 must survive loading.
    /// </summary>
    [Saved] public int New = 3;
    [Saved] public int Logs;
    /// <summary>
    /// The older class has a number of this name. It can't go into a text, so the default stays.
    /// </summary>
    [Saved] public string Kind = "none";
}

public partial class Leaky : Component
{
    [Saved] public int Kept;
    /// <summary>
    /// Neither saved nor marked as left out: packing refuses a component in which this is set.
    /// </summary>
    public int Lost;
    [NotSaved] public int Cache;
}

public sealed class BundleTests : IDisposable
{
    public BundleTests() => Runtime.Reset();

    public void Dispose() => Runtime.Reset();

    private static SceneObject Template(string name, params SceneObject[] children)
    {
        // The constructor reads this static switch. It is turned off at once, or objects made
        // later would become templates too.
        SceneObject.MakeTemplates = true;
        var made = new SceneObject(name);
        SceneObject.MakeTemplates = false;
        foreach (var child in children) child.Transform.SetParent(made.Transform, keepWorld: false);
        return made;
    }

    private static byte[] Pack(string name, params EngineObject[] assets)
    {
        var writer = new BundleWriter(name);
        foreach (var asset in assets) writer.Add(asset.Name, asset);
        return writer.Write();
    }

    /// <summary>
    /// Fills a ship with one of each kind of value and with references between parent and child. It
    /// also sets the chart's Landmark to the new mast, so chart and ship must be packed together or
    /// be linked between bundles.
    /// </summary>
    private static SceneObject ShipTemplate(Chart chart)
    {
        var mast = Template("mast");
        var ship = Template("ship", mast, Template("flag"));
        ship.Tag = "Vessel";
        ship.Layer = 5;
        ship.Transform.LocalPosition = new Vector3(1, 2, 3);
        mast.ActiveSelf = false;
        chart.Landmark = mast;
        var fields = ship.Add<Ship>();
        // A signaling NaN. Being converted on the way could turn it into 0x7fe00001, so the test
        // compares bits, not values.
        fields.Speed = BitConverter.Int32BitsToSingle(0x7fa00001);
        fields.Weather = Weather.Storm;
        fields.Cargo = "salt";
        fields.Sail = Curve.Line(0, 0, 2, 4);
        fields.Spare.Items = ["rope", "tar"];
        fields.Consort = mast.Add<Ship>();
        fields.Consort.Enabled = false;
        fields.Masts = [mast.Transform];
        fields.Rations = [new Ration { Name = "rum", Count = 2, From = mast }];
        fields.Crew = new Crew { Size = 3 };
        fields.Log.AddRange(["a", "ä"]);
        return ship;
    }

    [Fact]
    public void TemplatesAndAssetsComeBackAsTheyWere()
    {
        var chart = new Chart { Name = "reef", Title = "The reef", Depths = [1.5f, float.NaN] };
        // The two charts refer to each other, so a reader that finished one before it started the
        // other would never end.
        chart.Next = new Chart { Name = "bay", Title = "The bay", Next = chart };
        byte[] file = Pack("fleet", ShipTemplate(chart), chart);
        // The same input gives the same bytes. Arguments are evaluated from left to right, so
        // Landmark already points to the second ship's mast when the chart is packed.
        Assert.Equal(file, Pack("fleet", ShipTemplate(chart), chart));

        byte[] longer = [.. file, 1, 2, 3];
        var bundle = Bundle.Open(longer)!;
        // Three bytes after the content do no harm, and wiping the array shows that the open
        // bundle doesn't read from the caller's memory.
        Array.Clear(longer);

        var ship = bundle.Load<SceneObject>("ship")!;
        Assert.False(ship.InScene);
        Assert.Equal(("ship", "Vessel", 5, new Vector3(1, 2, 3)), (ship.Name, ship.Tag, ship.Layer, ship.Transform.LocalPosition));
        Assert.Equal(["mast", "flag"], Enumerable.Range(0, 2).Select(i => ship.Transform.Child(i).Owner.Name));
        var mast = ship.Transform.Child(0).Owner;
        var fields = ship.Get<Ship>()!;
        Assert.Equal(0x7fa00001, BitConverter.SingleToInt32Bits(fields.Speed));
        Assert.Equal((Weather.Storm, "salt", 2f, 3), (fields.Weather, fields.Cargo, fields.Sail.At(1), fields.Crew!.Size));
        // The references must lead to the loaded objects, not to copies of them.
        Assert.Equal((mast.Get<Ship>(), mast.Transform, mast), (fields.Consort, fields.Masts[0], fields.Rations[0].From));
        Assert.Equal(["a", "ä"], fields.Log);
        Assert.Equal(["rope", "tar"], fields.Spare.Items);
        Assert.False(mast.ActiveSelf);
        Assert.False(fields.Consort!.Enabled);

        // Names are found whatever their case, and a type may be an interface that the asset
        // implements.
        var loaded = Assert.IsType<Chart>(bundle.Load("REEF", typeof(IChart)));
        Assert.Equal(chart.Depths, loaded.Depths);
        Assert.Same(loaded, loaded.Next!.Next);
        Assert.Same(mast, loaded.Landmark);
        Assert.Equal(["create The bay", "enabled"], loaded.Calls);
        Assert.Same(loaded, bundle.Load<Chart>("reef"));
        Assert.Equal([ship, loaded], bundle.LoadAll());
        Assert.Null(bundle.Load<Chart>("ship"));
        // The bay came along because the reef refers to it. It wasn't added under a name, so
        // neither Load nor LoadAll gives it.
        Assert.Null(bundle.Load("bay"));
    }

    [Fact]
    public void LoadedObjectsOutliveTheBundleUnlessDestroyedWithIt()
    {
        byte[] file = Pack("fleet", new Chart { Name = "reef", Next = new Chart() });
        var bundle = Bundle.Open(file)!;
        var first = bundle.Load<Chart>("reef")!;
        EngineObject.DestroyNow(first);
        Assert.Equal("disabled", first.Calls[^1]);
        var second = bundle.Load<Chart>("reef")!;
        // A destroyed asset isn't handed out again: the bundle makes a new one.
        Assert.NotSame(first, second);
        bundle.Unload(destroyLoaded: false);
        // The first call has already let go of the objects, so this one can't destroy them any
        // more.
        bundle.Unload(destroyLoaded: true);
        Assert.True(second != null);
        Assert.Null(bundle.Load("reef"));
        Assert.Empty(bundle.LoadAll());

        bundle = Bundle.Open(file)!;
        var third = bundle.Load<Chart>("reef")!;
        var next = third.Next;
        bundle.Unload(destroyLoaded: true);
        // The variable still holds an object. EngineObject's own comparison calls a destroyed one
        // equal to null, so Assert.Null wouldn't do here.
        Assert.True(third == null);
        Assert.True(next == null);
        Assert.True(second != null);
    }

    [Fact]
    public void UnusedAssetsGoWhenAskedTo()
    {
        var bundle = Bundle.Open(Pack("fleet", new Chart { Name = "used" }, new Chart { Name = "unused" }))!;
        var used = bundle.Load<Chart>("used");
        int unused = IdOfUnused(bundle);
        // The same number twice means that the asset was still loaded. After the cleanup a new
        // number shows that it was made again.
        Assert.Equal(unused, IdOfUnused(bundle));
        Assert.True(Assets.UnloadUnused().IsDone);
        Assert.Same(used, bundle.Load<Chart>("used"));
        Assert.NotEqual(unused, IdOfUnused(bundle));

        // Not inlined and returning a number, so that no reference to the asset stays in the
        // test's own frame and keeps it in use.
        [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
        static int IdOfUnused(Bundle bundle) => bundle.Load<Chart>("unused")!.Id;
    }

    [Fact]
    public void ReferencesReachIntoOtherOpenBundles()
    {
        var chart = new Chart { Name = "reef", Title = "The reef" };
        var ship = ShipTemplate(chart);
        var charts = new BundleWriter("charts");
        charts.Add("reef", chart);
        charts.Add("ship", ship);
        // The function says in which bundle and under which name an asset is found. Null means
        // that it is packed here.
        var route = new BundleWriter("route", asset => asset == chart ? ("charts", "reef") : asset == ship ? ("charts", "ship") : null);
        // The mast has no name in the other bundle and is reached through the ship that holds it.
        var start = new Chart { Name = "start", Next = chart, Landmark = ship.Transform.Child(0).Owner };
        route.Add("start", start);
        byte[] routeFile = route.Write();
        Assert.Equal(["charts"], route.Dependencies);

        var other = Bundle.Open(charts.Write())!;
        var bundle = Bundle.Open(routeFile)!;
        var loaded = bundle.Load<Chart>("start")!;
        other.Unload(destroyLoaded: false);
        // Once loaded, the references hold although their bundle is closed.
        Assert.Equal(("The reef", "mast"), (loaded.Next!.Title, loaded.Landmark!.Name));

        EngineObject.DestroyNow(loaded);
        Assert.Null(bundle.Load<Chart>("start")!.Next);
        // One line for Next and one for Landmark, as both lead into the closed bundle.
        Assert.Equal(2, LoggedErrors.Take().Count(static error => error.Contains("\"charts\"")));
    }

    [Fact]
    public void BuiltInResourcesAreReferredToByName()
    {
        var sea = new Chart { Name = "sea", Title = "own" };
        BuiltIn.Add(sea);
        byte[] file = Pack("route", new Chart { Name = "start", Next = sea });
        // The very same object comes back, so the file holds its name and not a copy.
        Assert.Same(sea, Bundle.Open(file)!.Load<Chart>("start")!.Next);
        BuiltIn.Add(Bundle.Open(Pack("shipped", new Chart { Name = "lake" }))!);
        Bundle.UnloadAll(destroyLoaded: true);
        // A bundle added to the built-in resources stays open when all others are unloaded.
        Assert.Equal("lake", BuiltIn.Find<IChart>("lake") is Chart lake ? lake.Name : null);
        Assert.Null(BuiltIn.Find<Ship>("lake"));
    }

    [Fact]
    public void ScenesLoadByNameWhileTheirBundleIsOpen()
    {
        var writer = new BundleWriter("stage");
        var sun = Template("sun");
        var beach = Template("beach");
        // One root refers to another. After loading, the reference must lead to the sun in the
        // scene, not to the template.
        beach.Add<Ship>().Harbour = sun;
        writer.AddScene("Stage_01", beach, sun);
        var bundle = Bundle.Open(writer.Write())!;
        // A scene isn't an asset, so it doesn't show here.
        Assert.Empty(bundle.LoadAll());
        var request = Scenes.Load("stage_01");
        Runtime.Frame();
        Assert.True(request.IsDone);
        bundle.Unload(destroyLoaded: true);
        // Objects in the scene belong to the scene: destroying what the bundle loaded leaves them
        // alone.
        Assert.Same(SceneObject.Find("sun"), SceneObject.Find("beach")!.Get<Ship>()!.Harbour);
        Assert.False(Scenes.CanLoad("stage_01"));
    }

    [Fact]
    public void FieldsAreFoundByNameWhenAClassHasChanged()
    {
        var old = new RaftV1 { Name = "raft", Logs = 7, Gone = "x", AlsoGone = [default, default], GoneToo = new Crew(), Size = 2.5f, Kind = 1 };
        var bundle = Bundle.Open(WithContent(Pack("rafts", old, new RaftV1 { Name = "second", Logs = 8 }), "RaftV1", "RaftV2"))!;
        var raft = bundle.Load<RaftV2>("raft")!;
        Assert.Equal((2.5f, 3, 7, "none"), (raft.Size, raft.New, raft.Logs, raft.Kind));
        // The second raft follows the first in the file. Its 8 is right only if the fields that
        // are gone were skipped exactly.
        Assert.Equal(8, bundle.Load<RaftV2>("second")!.Logs);
    }

    [Fact]
    public void ClassesThatAreNotRegisteredAreNeverMade()
    {
        var ship = Template("ship");
        ship.Add<Leaky>().Kept = 1;
        ship.Add<Ship>().Speed = 4;
        // Both names have 17 characters, so nothing behind them moves.
        var bundle = Bundle.Open(WithContent(Pack("fleet", ship, new RaftV1 { Name = "raft" }), "EngineTests.Leaky", "System.Exception!"))!;
        // The ship's other component comes after the unknown one and must still be read.
        Assert.Equal(4, bundle.Load<SceneObject>("ship")!.Get<Ship>()!.Speed);
        Assert.Contains(LoggedErrors.Take(), static error => error.Contains("System.Exception!"));
    }

    [Fact]
    public void BadDataGivesNoBundleAndALine()
    {
        byte[] good = Pack("fleet", ShipTemplate(new Chart()), new Chart { Name = "reef" });
        // Nothing, rubbish, one byte too few, a cut soon after the header, everything shifted by
        // one, and then a copy for each byte of the file with one bit flipped.
        byte[][] all = [[], [1, 2, 3], good[..^1], good[..20], [0, .. good], .. Enumerable.Range(0, good.Length).Select(Damaged)];
        foreach (byte[] bad in all)
        {
            Assert.Null(Bundle.Open(bad));
            LoggedErrors.TakeOne();
        }
        Assert.Null(Bundle.Open("/nowhere/at all"));
        LoggedErrors.TakeOne();

        byte[] Damaged(int place)
        {
            byte[] copy = [.. good];
            // The remainder is taken before the shift: byte 10 has bit 2 flipped. So all eight
            // bits get their turn, in the header too.
            copy[place] ^= (byte)(1 << place % 8);
            return copy;
        }
    }

    // Content that was made to do harm. Accidental damage is found by the checksum.
    [Fact]
    public void HostileContentThrowsNothingAndAllocatesLittle()
    {
        byte[] good = Pack("fleet", ShipTemplate(new Chart()), new Chart { Name = "reef", Depths = new float[9], Next = new Chart() });
        // A fixed seed, so that a failure comes again in the next run.
        var random = new Random(2);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 2000; i++)
        {
            var bundle = Bundle.Open(WithContent(good, content => content[random.Next(content.Length)] = (byte)random.Next(256)));
            bundle?.LoadAll();
            bundle?.Unload(destroyLoaded: true);
        }
        // The counter includes memory that is already free again, and the copies made by
        // WithContent. A million bytes a round is plenty for those, but not for an array whose
        // length was taken from a changed number.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 2000L * 1_000_000);
        LoggedErrors.Take();
    }

    [Fact]
    public void PackingStopsAtAValueThatWouldBeLost()
    {
        var ship = Template("ship");
        var leaky = ship.Add<Leaky>();
        (leaky.Kept, leaky.Cache) = (1, 2);
        Pack("fleet", ship);
        leaky.Lost = 3;
        string message = Assert.Throws<InvalidOperationException>(() => Pack("fleet", ship)).Message;
        // The message leads from the asset and its bundle through the object and component to the
        // field.
        Assert.StartsWith("\"ship\" in bundle \"fleet\", ship (Leaky): Leaky.Lost is set but not marked [Saved]", message);
    }

    [Fact]
    public void ABundleAndItsAssetsCanBeRequested()
    {
        byte[] file = Pack("fleet", new Chart { Name = "reef" }, new Chart { Name = "bay" });
        var open = Bundle.OpenAsync(() => file);
        var bad = Bundle.OpenAsync(() => file[1..]);
        // The work is done in a frame, so a request is never finished when it is returned here.
        Assert.False(open.IsDone);
        Runtime.Frame();
        Assert.True(open.IsDone);
        // A failed request ends as well, with no bundle, so that whoever waits for it goes on.
        Assert.True(bad.IsDone);
        Assert.Null(bad.Bundle);
        LoggedErrors.TakeOne();

        var all = open.Bundle!.LoadAllAsync(typeof(Chart));
        var one = open.Bundle.LoadAsync("bay", typeof(Chart));
        var none = open.Bundle.LoadAsync("none");
        Runtime.Frame();
        Assert.True(all.IsDone);
        Assert.True(one.IsDone);
        Assert.True(none.IsDone);
        Assert.Equal(["reef", "bay"], all.Assets.Select(asset => asset.Name));
        // Both requests were open at once and still share one object.
        Assert.Same(all.Assets[1], one.Asset);
        Assert.Null(none.Asset);
        Assert.Equal(1, one.Progress);
    }

    private static byte[] WithContent(byte[] file, string from, string to) => WithContent(file, content =>
    {
        byte[] old = Encoding.UTF8.GetBytes(from), other = Encoding.UTF8.GetBytes(to);
        // Replaces in place until nothing is found. The new name must be as long as the old, or it
        // would leave a rest or overwrite what follows, and must not contain it, or the loop
        // wouldn't end.
        for (int at = content.AsSpan().IndexOf(old); at >= 0; at = content.AsSpan().IndexOf(old)) other.CopyTo(content, at);
    });

    // The content of a bundle, changed and given the checksum that fits.
    private static byte[] WithContent(byte[] file, Action<byte[]> change)
    {
        // The header takes 16 bytes, the last 8 of them the checksum. The slice is a copy, so the
        // caller's file stays as it was and can be used for further rounds.
        byte[] content = file[16..];
        change(content);
        byte[] result = [.. file[..16], .. content];
        BinaryPrimitives.WriteUInt64LittleEndian(result.AsSpan(8), System.IO.Hashing.XxHash3.HashToUInt64(content));
        return result;
    }

    [Fact]
    public void WhatNestsTooDeepToBeReadIsNotPacked()
    {
        // The chart itself is the first level.
        foreach (int depth in new[] { 63, 64 })
        {
            var chain = new Crew();
            // Starts at 1 because the first Crew exists already: 63 of them pass, 64 don't.
            for (int i = 1; i < depth; i++) chain = new Crew { Deputy = chain };
            var ship = Template("ship");
            ship.Add<Ship>().Crew = chain;
            if (depth == 63) Assert.NotNull(Bundle.Open(Pack("fleet", ship))!.Load<SceneObject>("ship")!.Get<Ship>()!.Crew!.Deputy);
            else Assert.Contains("deep", Assert.Throws<InvalidOperationException>(() => Pack("fleet", ship)).Message);
        }
        foreach (int levels in new[] { 200, 201 })
        {
            var tree = Template("leaf");
            // Each round puts a new parent on top, so 200 rounds make 201 objects in a line, the
            // deepest tree that is packed.
            for (int i = 0; i < levels; i++) tree = Template("branch", tree);
            if (levels == 200) Assert.NotNull(Bundle.Open(Pack("wood", tree))!.Load<SceneObject>("branch"));
            else Assert.Contains("levels", Assert.Throws<InvalidOperationException>(() => Pack("wood", tree)).Message);
        }
    }
}
