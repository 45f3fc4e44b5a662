/*
 * Shows a ranking of 10000 places and a stretch of 400 news elements on one page. Lists draws one
 * row and two element models and hands them to the page; OnInitialize then sets the number of
 * places and adds the news. UpdateItem and the Refresh methods fill in what belongs to an index or
 * element. OnLateFrame writes to the console when a drag of the ranking begins and where a row
 * lies after it, and the rows' Open event leads to a note.
 */
using System.Numerics;
using Game;
using Game.Content;

namespace SampleTests;

/// <summary>A place in a long ranking.</summary>
public partial class SampleRank : DynamicListItemBase
{
    [Saved] public TextEx txt_Place, txt_Name, txt_Score;
    [Saved] public ButtonEx button;

    public override void UpdateItem(int index, int xIndex, int yIndex)
    {
        base.UpdateItem(index, xIndex, yIndex);
        // Set on each update together with the texts, so that the button always carries the index
        // that its row shows.
        button.clickEventID = index;
        Write(txt_Place, "", index + 1);
        // 7919 shares no factor with 10000, so the 10000 places get different numbers: index 1
        // gives 7919, index 2 gives 5838. The largest product, about 79 million, fits an int.
        Write(txt_Name, "Drifter ", index * 7919 % 10000);
        // Falls by 9 a place, down to 10009 at the last, so the ranking stays in order and above
        // zero.
        Write(txt_Score, "", 100000 - index * 9);
    }

    private static void Write(TextEx text, string before, int number)
    {
        var written = Temporary.GetStringBuilder(before).Append(number);
        text.SetText(ref written);
    }
}

/// <summary>A line of news, as high as its text needs.</summary>
public partial class SampleNews : DynamicElementBase
{
    [Saved] public TextEx txt_News;

    /// <summary>
    /// The model that the element names must be a SampleNews, or the cast throws.
    /// </summary>
    public override void Refresh(DynamicElements list, int elementIndex, ref DynamicElements.Element element) =>
        UpdateStretchText(txt_News, ((SampleNews)list.elementModels[element.modelIndex]).txt_News, list, element);
}

/// <summary>The head of some news.</summary>
public partial class SampleDay : DynamicElementBase
{
    [Saved] public TextEx txt_Day;

    public override void Refresh(DynamicElements list, int elementIndex, ref DynamicElements.Element element) => txt_Day.Content = "Day " + element.id;
}

/// <summary>Both kinds of lists.</summary>
public partial class SampleLists : Page
{
    private static readonly string[] news =
    [
        "The raft has left without the fox.", "A storm took the camp fire and half of the wood. Nobody was hurt, but the soup is gone.",
        "Found: one axe, barely used.", "Three drifters say that they saw a sail behind the reef. The fourth says it was a cloud, and that he should know.",
    ];

    [Saved] public DynamicList ranking;
    [Saved] public DynamicElements elements;

    private bool isDragged;

    public override System.Collections.IEnumerator OnInitialize(PageEvent ev)
    {
        // Set before Initialize, so that the list starts out with its full length.
        ranking.settings.itemCount = 10000;
        ranking.Initialize();

        // Models are numbered in the order in which Lists adds them: 0 is SampleDay, 1 is
        // SampleNews. Swapping them there would break this cast and the numbers in the loop.
        var text = ((SampleNews)elements.elementModels[1]).txt_News;
        Vector2 size = default, place = default;
        elements.InactivateElementModels();
        elements.ClearElements(400);
        for (int i = 0; i < 400; i++)
        {
            // Each fifth element is the head of a day, numbered downwards: i = 0 passes 400, i = 5
            // passes 399 and i = 395 passes 321. The others pass their text too, because their
            // height depends on it.
            if (i % 5 == 0) elements.AddElementPositionMove(0, ref size, ref place, 400 - i / 5);
            else elements.AddElementStretchTextPositionMove(1, ref size, ref place, text, news[i % 4]);
            // Leaves a gap of 8; place is carried by reference from one element to the next.
            place.Y += 8;
        }
        elements.ApplyElements(size);
        return base.OnInitialize(ev);
    }

    // Tells when the ranking is dragged, and where one of its rows lies once it has come to rest.
    protected override void OnLateFrame()
    {
        base.OnLateFrame();
        // Returns unless the state changes. A drag begins only with IsDragging, but it lasts until
        // the list is let go and its velocity is zero. Movement without a drag before it therefore
        // reports nothing.
        if (isDragged == (ranking.IsDragging || (isDragged && ranking.Velocity != default))) return;
        isDragged = !isDragged;
        if (isDragged)
        {
            System.Console.WriteLine("dragged");
            return;
        }
        var rows = new System.Collections.Generic.List<SampleRank>();
        ranking.Owner.GetAllInChildren(rows);
        // Picks a row by the middle of its button, which has to lie strictly between 300 and 400
        // on the screen.
        var place = PlaceOf(rows.Find(static row => PlaceOf(row).Y is > 300 and < 400));
        // Turns the height round: in a window 750 high, 350 becomes 400.
        System.Console.WriteLine($"{place.X:0} {Screen.Height - place.Y:0}");
    }

    private static Vector3 PlaceOf(SampleRank row)
    {
        var area = row.button.UITransform;
        // Goes from the button's own space to the world, and from there through the UI camera to
        // the screen.
        return UISystemManager.instance.uiCamera.WorldToScreen(area.ToWorld(area.Rect.Center.ToVector3()));
    }
}

/// <summary>All controls on one page, and both lists on another.</summary>
public sealed class SampleControls : Screens
{
    protected override void Define()
    {
        Scene("SampleControls", background: "stg_home");
        Page<SampleKit>("SampleKit", static (page, _) => KitSheet.Draw(page)).To("ToBack", "SampleTitle");
        Page<SampleLists>("SampleLists", Lists).To("ToBack", "SampleTitle").To("Open", "SampleNote");
        Window<Page>("SampleNote", static (page, _) => page.Dialog("A drifter", "friends").OkButton(sends: "ToBack")).Back();
    }

    private static void Lists(Area page, SampleLists lists)
    {
        page.Dim();
        page.Header("Long lists");

        var ranking = page.Panel("Ranking", 48, 120, 600, 582);
        // Drawn once as a loose piece and passed to List below. The fields of rank must be set on
        // it, because UpdateItem writes through them.
        var row = Area.Piece("Rank", 568, 72);
        var (button, body) = row.Pressable("Row", "Open", 0, 4, 568, 64, Art.Card);
        var rank = row.Add<SampleRank>();
        rank.button = button;
        rank.txt_Place = body.Text("", Styles.Name, 16, 16, 80, UIColors.Gold);
        rank.txt_Name = body.Text("", Styles.Name, 112, 16, 280);
        rank.txt_Score = body.Text("", Styles.Label, 428, 20, 124, UIColors.Sand, TextAnchor.UpperRight);
        lists.ranking = ranking.List(16, 72, 568, 494, row);

        var news = page.Panel("News", 672, 120, 614, 582);
        lists.elements = news.Elements(16, 72, 582, 494);
        lists.elements.Model<SampleDay>(582, 40, static (area, day) => day.txt_Day = area.Text("", Styles.Name, 8, 4, 560, UIColors.Gold));
        lists.elements.Model<SampleNews>(582, 56, static (area, line) =>
        {
            area.Fill(Art.Card);
            // Pinned to fill its area and set to wrap, so the text can follow an element that is
            // higher than this model's 56.
            line.txt_News = area.Text("One line", Styles.Body, 16, 16, 550, UIColors.Sand, pin: Pin.Fill, lines: 1);
            line.txt_News.Wraps = true;
        });
    }
}
