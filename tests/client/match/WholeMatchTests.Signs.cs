/*
 * Checks where the signs over the players end up on the canvas: name plates, speech bubbles, and
 * compass marks that may cover a fallen player's heart. The tests put characters at chosen places,
 * let frames run so that the layout settles, then bring world positions and UI rectangles into
 * canvas coordinates and compare them. They detach the room's handlers before they place the
 * others, since the server's reports would undo the arrangement. BubbleOf, GetDistance and Marks
 * do the measuring from the current HUD, so they work only while a match is on.
 */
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
        // Zip stops at the shorter list, so at most four are placed: three within half a unit of
        // each other, whose names would overlap, and one far off at z = 20.
        foreach (var (player, at) in crew.Zip([new Vector3(1, 0, 5), new(1.1f, 0, 5.2f), new(0.9f, 0, 5.4f), new(-2, 0, 20)])) Put(player, at);
        Wait(1);
        var places = crew.Select(static player => GetPlace(player.GetNamePlate())).ToArray();
        AssertApart(places);
        // The same limits hold at z = 5 and at z = 20, so distance may not shrink a name below 20
        // canvas units.
        Assert.All(places, static place => Assert.InRange(place.Height, 20, 40));

        // A name that has made room leaves the screen with its player.
        var leaving = crew.First(static player => player.GetNamePlate().row.UITransform.AnchoredPosition != Vector2.Zero);
        // First has thrown if no plate was shifted, so the crowd is known to be dense enough. His
        // place is kept because the bubbles below need him back in it.
        var place = leaving.chara._position;
        Put(leaving, new Vector3(25, 0, 5));
        Assert.Equal(Vector2.Zero, leaving.GetNamePlate().row.UITransform.AnchoredPosition);
        Put(leaving, place);

        var stamps = StampScreenManager.instance.stampManager;
        foreach (var player in crew) stamps.AddStamp(player.id, new Stamp(player.id, StampIds.HeyYou, Self.id));
        Wait(1);
        AssertApart(Array.ConvertAll(crew, static player => BubbleOf(player)));

        static void AssertApart(Rect[] places)
        {
            // k stays below i, so a pair is compared once and no rectangle with itself: four
            // places make 6 comparisons.
            for (int i = 0; i < places.Length; i++)
                for (int k = 0; k < i; k++) Assert.False(places[i].Overlaps(places[k]), $"{places[i]} {places[k]}");
        }

        static Rect GetPlace(NamePlate plate)
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            // Corners 0 and 2 lie diagonally opposite, which is enough for the rectangle. Min and
            // Max then order them, whichever of the two is lower or further left.
            plate.row.UITransform.GetWorldCorners(corners);
            UIManager.WorldToCanvas(corners[0], out var a);
            UIManager.WorldToCanvas(corners[2], out var b);
            return Rect.FromCorners(float.Min(a.X, b.X), float.Min(a.Y, b.Y), float.Max(a.X, b.X), float.Max(a.Y, b.Y));
        }
    }

    [Theory]
    [InlineData(1334, 750)]
    [InlineData(1024, 768)]
    [InlineData(1600, 650)]
    [InlineData(1080, 1920)]
    public void BubblesHangByTheirSpeakersAndCoverNoControls(int width, int height)
    {
        BeginOnFoot();
        RoomManager.instance.DetachHandlers(); // the server would move them back
        Screen.Resize(width, height);
        Put(Self, new Vector3(0, 0, 4));
        Wait(1);
        var stamps = StampScreenManager.instance.stampManager;
        var speaker = PlayerManager.instance.playerList.list.First(static player => player.value != Self).value;
        UITransform[] controls =
        [
            (UITransform)Hud.Transform.FindDeep("Ring"), (UITransform)Hud.Transform.FindDeep("Action"), Hud.playerStatus.Get<Image>().UITransform,
            Hud.cmp_RemainTime.Get<Image>().UITransform, .. Hud.ui_stampList.playerStamps.Select(static stamp => stamp.btn.UITransform),
        ];
        // 9 values of x and 5 of z make 45 places, both before and behind the player at z = 4.
        for (int x = -12; x <= 12; x += 3)
            for (int z = -6; z <= 18; z += 6)
            {
                Put(speaker, new Vector3(x, 0, z));
                stamps.AddStamp(speaker.id, new Stamp(speaker.id, StampIds.HeyYou, Self.id));
                Wait(0.5f);
                var bubble = BubbleOf(speaker);
                Assert.All(controls, control => Assert.False(control.RectIn(Hud.Transform).Overlaps(bubble), $"{bubble} covers {control.Owner.Name}, {x} {z}"));
                // The bubble of somebody behind the buttons at the edge hangs beside them.
                var clear = UIManager.instance.canvasSize / 2 - new Vector2(200, 0);
                // Only the width loses the margin: a canvas 1334 wide leaves 467 to either side of
                // the middle. Further out the bubble may move away from its speaker, so only the
                // overlap is checked there.
                if (UIManager.WorldToCanvas(speaker.chara._position, out var foot) && float.Abs(foot.X) < clear.X && float.Abs(foot.Y) < clear.Y)
                    Assert.InRange(GetDistance(speaker), 0, 110);
            }
    }

    [Fact]
    public void NoMarkAtTheEdgeCoversTheHeartOfWhoNeedsHelp()
    {
        BeginOnFoot();
        Put(Self, new Vector3(0, 0, 4));
        RoomManager.instance.DetachHandlers(); // the server would move them back
        var fallen = Bot;
        Report(PlayerStateMask.Weakness);
        int covered = 0;
        for (float x = -7; x <= 7; x += 0.5f)
            for (int z = 0; z <= 4; z++)
            {
                fallen.chara._position = new Vector3(x, 0, z);
                Wait(0.1f);
                UIManager.WorldToCanvas(fallen.chara.deadGauge.img_Back.Transform.Position, out var heart);
                foreach (var mark in Marks)
                {
                    // A mark elsewhere on the screen may stay visible; only one that lies over the
                    // heart must have vanished.
                    if (!((UITransform)mark.Transform).RectIn(Hud.Transform).Contains(new Vector2(heart.X, heart.Y))) continue;
                    Assert.Equal(0, mark.Alpha);
                    covered++;
                }
            }
        // Without this the test would also pass if no mark had ever come near the heart.
        Assert.NotEqual(0, covered);
        Report(0);
        Wait(0.5f);
        Assert.All(Marks, static mark => Assert.Equal(1, mark.Alpha));

        void Report(PlayerStateMask state)
        {
            // With the handlers detached no report arrives, so the test changes the data and hands
            // it to the player itself.
            fallen.data.state = (uint)state;
            fallen.OnUpdatePlayerData(fallen.data, isMove: false);
        }
    }

    /// <summary>The marks of the compass that point to something now.</summary>
    private static IEnumerable<CanvasGroup> Marks =>
        Enumerable.Range(0, Hud.rt_CompassRoot.ChildCount).Select(static i => Hud.rt_CompassRoot.Child(i).Owner)
            .Where(static mark => mark.Active).Select(static mark => mark.Get<CanvasGroup>());

    /// <summary>From the middle of the bubble to the top of the speaker's head.</summary>
    private static float GetDistance(PlayerManager.PlayerInfo speaker)
    {
        UIManager.WorldToCanvas(speaker.chara.model.Transform.Position + Vector3.UnitY * 1.75f, out var head);
        return Vector2.Distance(BubbleOf(speaker).Center, new Vector2(head.X, head.Y));
    }

    private static Rect BubbleOf(PlayerManager.PlayerInfo player)
    {
        var stamp = ((IStampDictionary)StampScreenManager.instance.stampManager).GetStamp(player.id);
        // Measured within the HUD, as the controls are, so the rectangles can be compared
        // directly.
        return ((StampObject)stamp.stampObject).btn.TargetGraphic.UITransform.RectIn(Hud.Transform);
    }
}
