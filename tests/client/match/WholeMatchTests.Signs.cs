namespace ClientTests.Match;

// What hangs over the players in a match
public sealed partial class WholeMatchTests
{
    [Fact]
    public void NamesAndBubblesStayReadableInACrowdAndFromAfar()
    {
        BeginOnFoot();
        RoomManager.instance.DetachHandlers(); // the server would move them back
        var crew = PlayerManager.instance.playerList.list.Where(static player => player.value != Self).Select(static player => player.value).ToArray();
        Put(Self, new Vector3(0, 0, 4));
        foreach (var (player, place) in crew.Zip([new Vector3(1, 0, 5), new(1.1f, 0, 5.2f), new(0.9f, 0, 5.4f), new(-2, 0, 20)])) Put(player, place);
        Wait(1);
        var places = crew.Select(static player => GetPlace(player.GetNamePlate())).ToArray();
        AssertApart(places);
        Assert.All(places, static place => Assert.InRange(place.Height, 20, 40));

        var stamps = StampScreenManager.instance.stampManager;
        foreach (var player in crew) stamps.AddStamp(player.id, new Stamp(player.id, StampIds.HeyYou, Self.id));
        Wait(1);
        AssertApart(Array.ConvertAll(crew, player => ((StampObject)((IStampDictionary)stamps).GetStamp(player.id).stampObject).btn.TargetGraphic.UITransform
            .RectIn(StampScreenManager.instance.stampScreen.rectTransform)));

        static void AssertApart(Rect[] places)
        {
            for (int i = 0; i < places.Length; i++)
                for (int k = 0; k < i; k++) Assert.False(places[i].Overlaps(places[k]), $"{places[i]} {places[k]}");
        }

        static Rect GetPlace(NamePlate plate)
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            plate.row.UITransform.GetWorldCorners(corners);
            UIManager.WorldToCanvas(corners[0], out var a);
            UIManager.WorldToCanvas(corners[2], out var b);
            return Rect.FromCorners(float.Min(a.X, b.X), float.Min(a.Y, b.Y), float.Max(a.X, b.X), float.Max(a.Y, b.Y));
        }
    }
}
