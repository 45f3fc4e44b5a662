/*
 * Checks how SignCrowd lays out plates, hearts and bubbles over the heads of players. A test puts
 * signs, bars and HUD boxes into the shared lists, calls Arrange with the box of the own player's
 * body, and reads the outcome from the signs: shift, place, alpha and isNameHidden. Boxes are
 * given by centre and half size, with Y growing upwards. The later tests cover the drawing order
 * of bubbles and the point that Ease turns towards the speaker.
 */
using Kind = Game.HeadSign.Kind;

namespace ClientTests.Match;

/// <summary>Signs over heads make room for each other.</summary>
public sealed class SignCrowdTests : TestWorld
{
    /// <summary>
    /// Covers X from -26 to 26 and Y from -92 to 12.
    /// </summary>
    private static readonly SignCrowd.Box body = new(new Vector2(0, -40), new Vector2(26, 52));

    private readonly System.Collections.Generic.List<HeadSign> signs = [];
    private readonly System.Collections.Generic.List<SignCrowd.Bar> bars = [];
    private readonly System.Collections.Generic.List<SignCrowd.Box> hud = [];

    [Fact]
    public void ThePlateOfTheTargetStaysAndAllOthersFadeWhereAnythingElseIs()
    {
        var target = Add(Kind.Plate, 0.3f, 100, 50);
        var mate = Add(Kind.Plate, 2.1f, 130, 55);
        var far = Add(Kind.Plate, 2.5f, 300, 50);
        var heart = Add(Kind.Heart, 1.2f, 100, 60);
        SignCrowd.Arrange(signs, bars, hud, body);
        // The target's plate covers X 50 to 150, so the mate's, from 80 on, fades, and the far
        // one, from 250 on, is free. The heart on the same spot moves sideways instead of fading.
        Assert.Equal((1, 0, 1), (target.alpha, mate.alpha, far.alpha));
        Assert.Equal(Vector2.Zero, target.shift);
        Assert.NotEqual(0, heart.shift.X);
    }

    [Fact]
    public void APlateLeavesAHealthBarUnlessItIsItsOwn()
    {
        var own = Add(Kind.Plate, 2.1f, 0, 200);
        var other = Add(Kind.Plate, 2.2f, 200, 200);
        var target = Add(Kind.Plate, 0.2f, 400, 200);
        own.playerId = 1;
        other.playerId = 2;
        target.playerId = 3;
        // Each bar reaches 2 units into the plate above it. The first belongs to the plate's
        // player and may stay; the second has player 0 and drives its plate away. The target's
        // plate holds its place even over a bar that isn't his.
        foreach (var (sign, player) in new[] { (own, 1), (other, 0), (target, 0) })
            bars.Add(new(new(sign.center with { Y = sign.center.Y - 24 }, new Vector2(42, 6)), player));
        SignCrowd.Arrange(signs, bars, hud, body);
        Assert.Equal((Vector2.Zero, Vector2.Zero), (own.shift, target.shift));
        Assert.False(new SignCrowd.Box(other.place, other.half).Touches(bars[1].place, 0));
    }

    /// <summary>Somebody else's plate may not be as far from him.</summary>
    [Theory]
    [InlineData(2.1f, true)]
    [InlineData(2.5f, false)]
    public void WhoStandsBesideThePlayerKeepsHisNameInACrowd(float rank, bool isSeen)
    {
        Add(Kind.Heart, 1.1f, 200, 0);
        // The plate lies wholly within the height of the heart, so it must move or fade: rank 2.1
        // finds a free place, 2.5 gives up.
        var name = Add(Kind.Plate, rank, 200, -10);
        SignCrowd.Arrange(signs, bars, hud, body);
        Assert.Equal(isSeen, name.alpha > 0);
        if (isSeen) AssertFree();
    }

    [Theory]
    [InlineData(2.4f, true)]
    [InlineData(3.4f, false)] // a bot
    public void WhereACrowdHidesTheNameOfAPersonHisWordsBeginWithIt(float rank, bool isNamed)
    {
        var bubble = Add(Kind.Bubble, rank, 200, 0);
        var stranger = Add(Kind.Bubble, 2.5f, -200, 0);
        var name = Add(Kind.Plate, rank, 200, -10);
        (bubble.playerId, stranger.playerId, name.playerId) = (1, 2, 1);
        SignCrowd.Arrange(signs, bars, hud, body);
        Assert.Equal((0, isNamed, false), (name.alpha, bubble.isNameHidden, stranger.isNameHidden));
    }

    [Fact]
    public void WhatTheKeyDoesShowsBeforeAllWords()
    {
        var bubble = Add(Kind.Bubble, 2.1f, 0, 100);
        var plate = Add(Kind.Plate, 2.5f, 30, 90);
        // Both signs overlap this box. The bubble moves off it, while the plate fades.
        var key = new SignCrowd.Box(new Vector2(0, 90), new Vector2(28, 28));
        bars.Add(new(key, 0, isKeySign: true));
        SignCrowd.Arrange(signs, bars, hud, body);
        Assert.False(new SignCrowd.Box(bubble.place, bubble.half).Touches(key, 0));
        Assert.Equal(0, plate.alpha);
    }

    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(-640, 20, 1)]
    [InlineData(660, -40, 1)]
    [InlineData(700, -80, 0)]
    public void NamesStayOnTheScreenAsLongAsTheirPlayers(float x, float shift, float alpha)
    {
        var plate = Add(Kind.Plate, 2.1f, x, 200);
        // With a half width of 47 and a side of 667, the centre may go as far as 620. So -640
        // moves by 20 and 660 by -40. At 700 the player himself is beyond the side, and the name
        // fades.
        plate.half.X = 47;
        SignCrowd.Arrange(signs, bars, hud, body, side: 667);
        Assert.Equal((shift, alpha), (plate.shift.X, plate.alpha));
    }

    [Theory]
    [InlineData(10, 8)]
    [InlineData(10, 30)]
    public void HeartsMoveApartSideways(float x, float y)
    {
        var first = Add(Kind.Heart, 1.1f, 200, 0);
        // With y at 30 the way up would be shorter, 30 against 50, but hearts still part sideways.
        // The plate of the same player has to take over the heart's shift.
        var second = Add(Kind.Heart, 1.2f, 200 + x, y);
        var name = Add(Kind.Plate, 1.2f, 200 + x, y + 94);
        first.playerId = 1;
        second.playerId = name.playerId = 2;
        SignCrowd.Arrange(signs, bars, hud, body);
        Assert.Equal((Vector2.Zero, 0), (first.shift, second.shift.Y));
        Assert.True(second.shift.X > 0);
        Assert.Equal(second.shift, name.shift);
        AssertFree();
    }

    [Theory]
    [InlineData(10, true)]
    [InlineData(60, false)] // a bubble over his heart takes its place
    public void TheNameOfAFallenPlayerStaysNearHisHeart(float height, bool isSeen)
    {
        Add(Kind.Bubble, 1.1f, 200, 70).half = new Vector2(50, height);
        // The plate covers Y 74 to 114. A bubble with half height 10 reaches 6 into it; one with
        // 60 covers it whole, from 10 to 130.
        var name = Add(Kind.Plate, 1.1f, 200, 94);
        Add(Kind.Heart, 1.1f, 200, 0);
        SignCrowd.Arrange(signs, bars, hud, body);
        Assert.Equal(isSeen, name.alpha > 0);
    }

    [Theory]
    [InlineData(70, 0, true)]    // nearly beside it
    [InlineData(5, 30, false)]   // nearly above it
    public void BubblesGoTheShorterWay(float x, float y, bool isAside)
    {
        Add(Kind.Bubble, 2.1f, 200, 0);
        // Bubbles are 100 wide and 40 high. At (70, 0) they overlap by 30 across and 40 up, so
        // aside is shorter; at (5, 30) it is 95 against 10, so up.
        var second = Add(Kind.Bubble, 2.2f, 200 + x, y);
        SignCrowd.Arrange(signs, bars, hud, body);
        Assert.Equal((isAside, !isAside), (second.shift.X != 0, second.shift.Y != 0));
        AssertFree();
    }

    [Theory]
    [InlineData(-20, true)]
    [InlineData(30, false)] // the player's own
    public void TheWordsOfWhoStandsBeforeThePlayerGoAside(float y, bool isAside)
    {
        // At -20 the bubble goes aside although up is shorter, 52 against 71. So against the body
        // it isn't the distance alone that decides. At 30 it reaches just 2 into the body and goes
        // up.
        var bubble = Add(Kind.Bubble, 2.1f, 5, y);
        SignCrowd.Arrange(signs, bars, hud, body);
        Assert.Equal((isAside, !isAside), (bubble.shift.X != 0, bubble.shift.Y != 0));
        AssertFree();
    }

    [Fact]
    public void BubblesGoDownBelowTheClock()
    {
        // The tops start near 320, so three bubbles of height 40 can't be stacked upwards below
        // 325.
        for (int i = 0; i < 3; i++) Add(Kind.Bubble, 2.1f + i * 0.1f, 200, 300 - i);
        SignCrowd.Arrange(signs, bars, hud, body, top: 325);
        Assert.All(signs, static sign => Assert.InRange(sign.place.Y + sign.half.Y, 0, 325));
        AssertFree();
    }

    [Fact]
    public void ABubbleGoesAsideWhereANoticeLeavesNoRoomAbove()
    {
        hud.Add(new(new Vector2(0, 220), new Vector2(220, 32)));
        Add(Kind.Bubble, 2.1f, 10, 150);
        var second = Add(Kind.Bubble, 2.2f, 0, 148);
        SignCrowd.Arrange(signs, bars, hud, body);
        // The notice begins at 188, too low for a second bubble above the first. The lower limit
        // of 100 rules out that it went underneath instead.
        Assert.True(second.place.Y + second.half.Y < 188);
        Assert.True(second.place.Y > 100);
        AssertFree();
    }

    [Fact]
    public void NothingStaysUnderTheHud()
    {
        hud.Add(new(new Vector2(0, 220), new Vector2(220, 32))); // a notice
        hud.Add(new(new Vector2(-560, 100), new Vector2(68, 126))); // the stamps
        var below = Add(Kind.Bubble, 2.1f, 30, 210);
        below.playerId = 1;
        var aside = Add(Kind.Heart, 1.1f, -500, 90);
        // Even a plate with so low a rank fades under the HUD, whereas the bubble goes straight
        // down and the heart straight to the right.
        var name = Add(Kind.Plate, 0.5f, -500, 10);
        SignCrowd.Arrange(signs, bars, hud, body);
        Assert.Equal((0, true), (below.shift.X, below.place.Y + below.half.Y < 188));
        Assert.Equal((true, 0), (aside.place.X - aside.half.X > -492, aside.shift.Y));
        Assert.Equal(0, name.alpha);
    }

    /// <summary>Names of players near the mark of a chest, at the edge of the screen.</summary>
    [Theory]
    [InlineData(-500, 100)]
    [InlineData(-470, 75)]
    [InlineData(-440, 140)]
    public void ANameMakesRoomForAMark(float x, float y)
    {
        // The mark covers X -528 to -472 and Y 72 to 128. In the last case the name touches its
        // corner by just 8 by 1, and that is enough to make it move. Here it has to stay visible.
        hud.Add(new(new Vector2(-500, 100), new Vector2(28)));
        var name = Add(Kind.Plate, 2.5f, x, y);
        name.half = new Vector2(40, 13);
        SignCrowd.Arrange(signs, bars, hud, body);
        Assert.Equal(1, name.alpha);
        Assert.False(hud[0].Touches(new SignCrowd.Box(name.place, name.half), 0));
    }

    [Theory]
    [InlineData(-120)]
    [InlineData(-200)]
    [InlineData(-280)]
    public void CallsFromAsideLeaveTheSkillsAndTheActionFree(float y)
    {
        foreach (var (x, low, radius) in new[] { (555, -263, 76), (415, -263, 40), (456, -164, 40), (555, -123, 40), (327, -263, 40), (358, -152, 40), (539, -18, 32) })
            hud.Add(new(new Vector2(x, low), new Vector2(radius)));
        // The three start almost on one spot among the buttons, so they must get clear of each
        // other and of the seven boxes at once.
        for (int i = 0; i < 3; i++) Add(Kind.Bubble, 2.1f + i * 0.1f, 560, y - i).half = new Vector2(98, 31);
        SignCrowd.Arrange(signs, bars, hud, body, top: 325);
        AssertFree();
        Assert.DoesNotContain(signs, sign => hud.Exists(plate => plate.Touches(new SignCrowd.Box(sign.place, sign.half), 0)));
    }

    [Fact]
    public void NothingLiesOverThePlayersOwnBody()
    {
        var heart = Add(Kind.Heart, 1.1f, 10, 0);
        var bubble = Add(Kind.Bubble, 2.1f, 0, 20);
        var plate = Add(Kind.Plate, 2.5f, 0, -60);
        SignCrowd.Arrange(signs, bars, hud, body);
        Assert.True(heart.place.Y - heart.half.Y > body.center.Y + body.half.Y);
        Assert.True(bubble.place.Y > heart.place.Y);
        Assert.Equal(0, plate.alpha);
        // A faded plate keeps its place, and AssertFree doesn't look at alpha, so it has to be
        // taken out first.
        signs.Remove(plate);
        AssertFree();
    }

    [Fact]
    public void BubblesWithLongPointsLieBehindOthers()
    {
        var screen = new SceneObject("Screen").Transform;
        float[] shifts = [0, 120, 60, 10];
        foreach (float shift in shifts)
        {
            var bubble = Add(Kind.Bubble, 2.1f, 0, 0);
            bubble.shift = new Vector2(0, shift);
            // Sibling indices mean something only under a common parent.
            bubble.Transform.SetParent(screen, keepWorld: false);
        }
        SignCrowd.OrderBubbles(signs);
        signs.Sort(static (a, b) => a.Transform.SiblingIndex - b.Transform.SiblingIndex);
        // Bubbles shifted far come first, the farthest in front, and so lie behind. 0 and 10 keep
        // the order in which they were added: so small a difference doesn't count.
        Assert.Equal([120, 60, 0, 10], signs.Select(static sign => sign.shift.Y));
    }

    /// <summary>Wherever a bubble moves, its point ends over the one who speaks.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(30, 50)]
    [InlineData(-100, 0)]
    public void ABubblePointsToItsSpeaker(float x, float y)
    {
        var bubble = AddWithPoint();
        bubble.shift = new Vector2(x, y);
        // Ease moves step by step, so it is repeated until the point has settled; the empty list
        // means that nothing lies between.
        for (int i = 0; i < 10; i++) bubble.Ease(1, []);
        // The point hangs down by its height and is turned by its rotation. Adding its anchor and
        // the bubble's shift gives the end as seen from the speaker, which must stay at (0, -35)
        // for any shift.
        var tip = Vector3.Transform(new Vector3(0, -bubble.point.Height, 0), bubble.point.LocalRotation);
        var end = bubble.shift + bubble.point.AnchoredPosition + new Vector2(tip.X, tip.Y);
        Assert.Equal(0, end.X, 0.5f);
        Assert.Equal(-35, end.Y, 0.5f);
    }

    [Theory]
    [InlineData(-90, 60)]  // up to the plate between the bubble and its speaker
    [InlineData(-40, 13)]  // a bubble has room for a short one
    [InlineData(400, 77)]  // the plate is elsewhere
    public void ThePointOfABubbleEndsBeforeWhatLiesBetween(float plate, float length)
    {
        var bubble = AddWithPoint();
        bubble.shift = new Vector2(0, 64);
        // The bubble's lower edge is at 64 - 22 = 42, and the free point ends at -35, which makes
        // 77. A plate at -90 has its top at -18, leaving 60. At -40 the top is at 32, which would
        // leave 10, but the point is never shorter than 13 here.
        var box = new SignCrowd.Box(new Vector2(0, plate + 64), new Vector2(40, 8));
        for (int i = 0; i < 10; i++) bubble.Ease(1, [box]);
        Assert.Equal(length, bubble.point.Height - 4, 0.5f);
    }

    /// <summary>Four who stand round him speak at once, and one of them lies there.</summary>
    [Theory]
    [InlineData(512, 50)]
    [InlineData(667, 50)]
    [InlineData(512, 100)]
    public void ManyBubblesAtOnePlaceAllFindRoomOnTheScreen(float side, float width)
    {
        Add(Kind.Heart, 1.1f, 10, 60).playerId = 9;
        for (int i = 0; i < 5; i++) Add(Kind.Bubble, 2.1f + i * 0.1f, i * 20 - 40, 90 - i * 10).half = new Vector2(width, 22);
        for (int i = 0; i < 5; i++)
        {
            // Arranging the same signs again starts from the shifts of the last pass, as from
            // frame to frame, and must not push anything off the screen or together.
            SignCrowd.Arrange(signs, bars, hud, body, top: 263, side);
            Assert.All(signs, sign => Assert.True(float.Abs(sign.place.X) + sign.half.X < side && float.Abs(sign.place.Y) + sign.half.Y < 263 + 1));
            AssertFree();
        }
    }

    /// <summary>Up over the player's head, the heart of somebody who lies before him would seem to be his own.</summary>
    [Fact]
    public void TheHeartOfWhoLiesBeforeThePlayerGoesAsideWithHisWords()
    {
        var heart = Add(Kind.Heart, 1.1f, 10, -60);
        var bubble = Add(Kind.Bubble, 1.1f, 10, 60);
        SignCrowd.Arrange(signs, bars, hud, body);
        // The bubble takes exactly the heart's shift, so the words stay above the heart they
        // belong to.
        Assert.Equal((0, heart.shift), (heart.shift.Y, bubble.shift));
        AssertFree();
    }

    private HeadSign AddWithPoint()
    {
        var bubble = Add(Kind.Bubble, 2.1f, 0, 0);
        bubble.body = bubble.area = new SceneObject("Bubble").Add<Image>().UITransform;
        // Half of the height, 22, is the distance from the centre to the edge where the point
        // begins; the lengths expected of the point rest on it.
        bubble.area.Size = new Vector2(140, 44);
        (bubble.point, bubble.tracker) = (new SceneObject("Point").Add<Image>().UITransform, bubble.Add<TransformTracker>());
        return bubble;
    }

    private HeadSign Add(Kind kind, float rank, float x, float y)
    {
        var sign = new SceneObject("Sign").Add<HeadSign>();
        sign.kind = kind;
        sign.rank = rank;
        sign.center = new Vector2(x, y);
        // Hearts are 60 square, plates and bubbles 100 by 40, unless a test sets another half size
        // on the returned sign before arranging.
        sign.half = kind == Kind.Heart ? new Vector2(30) : new Vector2(50, 20);
        signs.Add(sign);
        return sign;
    }

    /// <summary>
    /// Compares each pair once, by final place and size. Faded signs count too, so tests with a
    /// hidden plate leave this out or remove the plate.
    /// </summary>
    private void AssertFree()
    {
        for (int i = 0; i < signs.Count; i++)
            for (int k = 0; k < i; k++)
                Assert.False(new SignCrowd.Box(signs[i].place, signs[i].half).Touches(new SignCrowd.Box(signs[k].place, signs[k].half), 5));
    }
}
