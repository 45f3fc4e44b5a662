/*
 * Builds a page of controls as a template, shows a copy of it, sends the template through a bundle
 * and shows a copy of the result. Both drawings are compared vertex by vertex, so a property that
 * is lost and affects the look makes the test fail. MakePage sets many values for that purpose,
 * and Show gives each copy a canvas of its own.
 */
namespace EngineTests;

/// <summary>Controls built by content come out of a bundle as they went in.</summary>
public sealed class TemplateTests : IDisposable
{
    public TemplateTests() => Runtime.Reset();
    public void Dispose() => Runtime.Reset();

    /// <summary>
    /// A null parent makes a root, as the page needs. Otherwise x and y place the lower left corner
    /// within the parent.
    /// </summary>
    private static T Add<T>(Transform? parent, float x, float y, float width, float height) where T : Component, new()
    {
        var made = new SceneObject(typeof(T).Name, new UITransform());
        if (parent != null) made.Transform.SetParent(parent, keepWorld: false);
        var place = (UITransform)made.Transform;
        place.AnchorMin = place.AnchorMax = place.Pivot = Vector2.Zero;
        (place.AnchoredPosition, place.Size) = (new Vector2(x, y), new Vector2(width, height));
        return made.Add<T>();
    }

    private static SceneObject MakePage()
    {
        // The switch is static and covers all that is made below, so the whole page must be built
        // inside the try.
        SceneObject.MakeTemplates = true;
        try
        {
            var page = Add<Image>(null, 0, 0, 600, 400);
            // Replaces the place and size given to Add: the page now keeps 20 from each edge of
            // whatever canvas its copy lands in.
            page.UITransform.Fill(20, 20, 20, 20);
            page.Color = Color.Hex("#103740");

            var toggle = Add<Image>(page.Transform, 10, 10, 60, 30).Add<Toggle>();
            toggle.Mark = Add<Image>(toggle.Transform, 2, 2, 26, 26);
            toggle.IsOn = true;

            var slider = Add<Image>(page.Transform, 100, 10, 200, 20).Add<Slider>();
            slider.Fill = Add<Image>(slider.Transform, 0, 0, 0, 20).UITransform;
            slider.Value = 0.4f;

            var view = Add<Image>(page.Transform, 10, 60, 200, 200).Add<ScrollView>();
            view.Viewport = Add<RectMask>(view.Transform, 0, 0, 200, 200).UITransform;
            view.Content = Add<LayoutColumn>(view.Viewport, 0, -200, 200, 400).UITransform;
            for (int i = 0; i < 5; i++)
            {
                var text = Add<Text>(view.Content, 0, 0, 180, 30);
                text.Content = $"Row {i}";
                text.FontSize = 18;
                text.Font = Font.Inter(600);
                text.Alignment = TextAnchor.MiddleRight;
            }

            var field = Add<Image>(page.Transform, 250, 60, 200, 40).Add<InputField>();
            (field.TextComponent, field.Placeholder) = (Add<Text>(field.Transform, 0, 0, 200, 40), Add<Text>(field.Transform, 0, 0, 200, 40));
            field.Text = "Marisol";

            var dropdown = Add<Image>(page.Transform, 250, 120, 200, 40).Add<Dropdown>();
            dropdown.Template = Add<Image>(dropdown.Transform, 0, 0, 200, 40).UITransform;
            dropdown.Item = Add<Image>(dropdown.Template, 0, 0, 200, 40).Add<Toggle>();
            dropdown.Caption = Add<Text>(dropdown.Transform, 0, 0, 200, 40);
            dropdown.AddOptions(["Anyone", "Friends"]);
            // Picks "Friends", which the caption must show without the list ever having been
            // opened.
            dropdown.Value = 1;
            return page.Owner;
        }
        finally
        {
            // If a failure left the switch on, later objects, such as the canvas in Show, would be
            // made as templates too.
            SceneObject.MakeTemplates = false;
        }
    }

    /// <summary>
    /// The template stays untouched, as only its copy is put on the canvas. The vertices are cut to
    /// VertexCount because only that many belong to the drawing, and the cut is a new array that
    /// later frames can't change.
    /// </summary>
    private static (CanvasVertex[] Vertices, SceneObject Page) Show(SceneObject template)
    {
        var canvas = new SceneObject("canvas").Add<Canvas>();
        var page = EngineObject.Copy(template, canvas.Transform);
        for (int i = 0; i < 2; i++) Runtime.Frame();
        return (canvas.Drawing!.Vertices[..canvas.Drawing.VertexCount], page);
    }

    [Fact]
    public void APageLooksTheSameFromABundle()
    {
        var template = MakePage();
        var (drawn, _) = Show(template);
        var writer = new BundleWriter("ui");
        writer.Add("page", template);
        var (again, page) = Show(Bundle.Open(writer.Write())!.Load<SceneObject>("page")!);
        // Four vertices for each quad: 8 images, 5 rows of 4 visible letters ("Row 0" has a space
        // that draws nothing), 7 letters of "Marisol" and 7 of "Friends". That makes 4 * 42 = 168;
        // the closed dropdown's list and the empty placeholder add none. The count also keeps two
        // empty drawings from passing as equal.
        Assert.Equal(4 * (8 + 5 * 4 + 7 + 7), drawn.Length);
        Assert.Equal(drawn, again);
        // Reads the loaded copy itself, so the references between controls and the plain values
        // are checked as well as the look.
        Assert.Equal("Friends", page.GetInChildren<Dropdown>()!.Caption!.Content);
        Assert.Equal(0.4f, page.GetInChildren<Slider>()!.Value);
    }
}
