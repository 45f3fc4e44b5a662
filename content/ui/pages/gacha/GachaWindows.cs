/*
 * Defines two windows that open over the draws. DrawChoice offers a film or a payment for one
 * draw; DrawRates lists the chances by rarity. Both build their controls and store them in the
 * fields of the window's component, which fills in texts and amounts. For the rates, DrawRates
 * prepares only the sections and one pattern row, and Detail makes each section with an empty
 * column for such rows.
 */
namespace Game.Content;

/// <summary>The windows over the draws: the chances, and the choice between a video and gems.</summary>
public sealed class GachaWindows : Screens
{
    /// <summary>
    /// The width of the rates' content: four wells of 130 with three gaps of 8 make exactly 544.
    /// </summary>
    private const float Width = 544;

    protected override void Define()
    {
        Scene("Home");
        // The percent sign in the format multiplies by 100, so rates are given as fractions: 0.015
        // reads 1.5%, and 0.03 reads 3%. More than two decimals are rounded.
        Window<GachaOfferRatioWindow>("GachaOfferRatioWindow", DrawRates).Back()
            .Text("TitleTextFormat", "Rates: {0}").Text("RateTextFormat", "{0:0.##%}");
        // Paying and the end of the film's reward both lead back, so the window closes either way.
        Window<GachaSelectWindow>("GachaSelectWindow", DrawChoice).Back().Films()
            .To(GachaSelectWindow.SpecialGachaEvent, PageEvent.Back).To(GachaSelectWindow.EndShowRewardEvent, PageEvent.Back)
            .Text("SpecialGacha", "{0}").Text("SlotsAreFull", "Your slots are full. If a capsule comes,\n\"{0}\" is sold to make room for it.");
    }

    private static void DrawChoice(Area page, GachaSelectWindow choice)
    {
        choice.loader = page.Add<AssetLoader>();
        choice.adsManager = page.Add<AdsManager>();
        const float height = 304;
        var box = page.Dialog("Watch a film for a free draw?", "bottle", UIColors.Gold, height: height);
        choice.txt_Warning = box.Message("");
        // The same height as the dialog's, given a second time to the component that lays out the
        // text. Keep both on the one constant.
        box.Object.Get<DialogText>().frameHeight = height;
        var watch = box.Button("Watch", GachaSelectWindow.AdGachaEvent, 24, 118, 264, size: ButtonSize.Large, icon: "video", pin: Pin.Bottom);
        var pay = box.Button("", GachaSelectWindow.SpecialGachaEvent, 304, 118, 264, ButtonKind.Secondary, ButtonSize.Large, pin: Pin.Bottom);
        // The button has no label of its own; picture and amount are placed side by side in its
        // body, so that the currency needs no word.
        var price = Area.Of(pay.UITransform.FindChild("Body").Owner);
        choice.rareMoneyImg = price.LoadedImage(84, 20, 36, 36);
        choice.moneyPayButtonText = price.Text("", Styles.Title, 130, 22, 100);
        // Centred below the pair: they reach from 24 to 568, and 164 + 132 is their middle, 296.
        box.Button("Not now", GachaSelectWindow.ToBackEvent, 164, 216, 264, ButtonKind.Secondary, pin: Pin.Bottom);
        choice.adsButtonList = [new() { btn = watch, adsRewardType = AdsRewardType.GachaFree }];
    }

    private static void DrawRates(Area page, GachaOfferRatioWindow rates)
    {
        var box = page.Dialog("", "bottle", height: 668, lower: 24);
        // The cast throws if Title() ever returns another kind of text.
        rates.titleText = (TextEx)box.Title();
        // The rarities. Not every draw has all of them.
        var wells = box.Add("Rarities", 24, 102, Width, 72);
        var row = wells.Add<LayoutRow>();
        (row.Spacing, row.Alignment) = (8, TextAnchor.UpperCenter);
        // The entries already exist in the component, each with its rarity. The loop only fills in
        // their root and text, so their number and order decide the wells.
        foreach (var ui in rates.rewardRarityUIs)
        {
            var well = wells.Well(0, 0, 130, 72);
            // The number behind the rarity is used as the count of stars; 0 stands for capsules
            // and gets their icon instead.
            int stars = (int)ui.rarity;
            if (stars == 0) well.Icon("capsule", 55, 11, 20, UIColors.Rarity[1]);
            // Centres the stars in the well of 130: three start at 31, 55 and 79, a single one at
            // 55.
            for (int k = 0; k < stars; k++) well.Icon("star", 65 - stars * 12 + k * 24 + 2, 11, 20, UIColors.Gold);
            (ui.root, ui.text) = (well.Object, well.Text("", Styles.Label, 0, 38, 130, align: TextAnchor.UpperCenter));
        }
        var list = box.Scroll(24, 186, Width + 12, 382);
        string[] names = ["Three stars", "Two stars", "One star", "Capsules and things"];
        // The sections follow the order of the names, best first, so details[0] is "Three stars"
        // and details[3] the capsules.
        rates.details = Array.ConvertAll(names, name => Detail(list, name));
        list.Object.GetInParents<ScrollRectEx>().ShowBar();

        // A pattern that is not part of the dialog. Name and rate take 400 + 136 of the 544, which
        // leaves 8 free at the right.
        var item = Area.Piece("Rate", Width, 28);
        rates.detailItemPrefab = item.Add<GachaRateDetailItem>();
        rates.detailItemPrefab.txt_Name = item.Text("", Styles.Label, 0, 2, 400, pin: Pin.TopLeft);
        rates.detailItemPrefab.txt_Rate = item.Text("", Styles.Label, 400, 2, 136, UIColors.Sand, TextAnchor.UpperRight, Pin.TopLeft);
        item.Clip();
        box.OkButton("Close", GachaOfferRatioWindow.ToBackEvent);
    }

    private static GachaRateDetail Detail(Area list, string name)
    {
        var part = list.Add(name, 0, 0, Width, 28);
        var column = part.Add<LayoutColumn>();
        (column.FitsContent, column.Padding) = (true, new Vector4(0, 12, 0, 0));
        var head = part.Add("Head", 0, 0, Width, 28);
        head.Text(name, Styles.Small, 0, 6, 400, UIColors.Sand);
        var rows = part.Add("Rows", 0, 0, Width, 0);
        rows.Add<LayoutColumn>().FitsContent = true;
        part.Clip();
        var detail = part.Add<GachaRateDetail>();
        // New rows belong under this transform. Put directly into the section, they would stand
        // outside the column made for them.
        detail.t_DetailRoot = rows.Transform;
        return detail;
    }
}
