/*
 * Plays whole matches in which the player opens the craft menu, makes things and is sent back to
 * the game. Each test plans what lies on the island before Begin, because the plan shapes the
 * match that starts there, then walks to the things and asks for them. Taking, crafting and
 * changing pages all need time, so each step waits for its result before the next one. The menu is
 * worked through page events as well as through keys.
 */
using Servers.Matches;

namespace ClientTests.Match;

public sealed partial class WholeMatchTests
{
    /// <summary>
    /// Looked up anew on each use, since the page comes and goes. It is null while there is no such
    /// page, and the cast lets null pass.
    /// </summary>
    private static CraftMenu CraftPage => (CraftMenu)PageManager.instance.mainContext.FindPage("CraftMenu");

    [Fact]
    public void AKnifeIsMadeOfWhatLiesInTheBag()
    {
        // Each tool is an item with its x and z. The player later stops at x = 0.5, halfway
        // between the two.
        game.PlanIsland(plan => plan with { Tools = [(ItemIds.Stone, 0, 12), (ItemIds.Rope, 1, 12)] });
        Begin();
        AwaitControls();
        Hud.SendEvent(InGameTop.ToCraftEvent);
        GameWorld.Reach("CraftMenu");
        // With an empty bag nothing can be made, but the page can still be left.
        Assert.False(CraftPage.closeButtonBlocker.Enabled);
        Assert.False(CraftPage.craftButton.Interactable);
        CraftPage.SendEvent(PageManager.BACK_KEY_EVENT);
        GameWorld.Reach("InGameTop");

        Walk(new Vector3(0.5f, 0, 12));
        // Things leave the field as they are taken, so the loop runs over a copy of the list.
        foreach (var item in ItemManager.instance.GetFieldItems().list.ToArray()) InGameManager.instance.SendGetItem(Self.id, false, item.key);
        Until(() => ItemManager.instance.GetInventoryCount() == 2, "stone and rope in the inventory");
        Press(Key.C);
        GameWorld.Reach("CraftMenu");
        Press(Key.S);
        Assert.NotEqual(CraftIds.Knife, CraftList.instance.selectContainerKey);
        Press(Key.W);
        // At the top of the list the key has no effect; the choice neither wraps round nor is
        // lost.
        Press(Key.W); // nothing stands above it
        Assert.Equal((CraftIds.Knife, "Quick and light."), (CraftList.instance.selectContainerKey, CraftPage.description.Content.Split('\n')[0]));
        Press(Key.Enter);
        Wait(0.5f);
        CraftPage.SendEvent(CraftMenu.SelectElementEvent, CraftIds.Knife + 1); // not while it is being made
        CraftPage.SendEvent(PageManager.BACK_KEY_EVENT);
        Assert.Equal((CraftIds.Knife, false), (CraftList.instance.selectContainerKey, CraftPage.closeButton.Interactable));

        // Nobody closes the page here. The attempt above was ignored, and the page leaves by
        // itself when the knife is done.
        GameWorld.Reach("InGameTop");
        // Stone and rope are used up, and the knife goes into the hand, so the count of the
        // inventory is 0 and not 1.
        Assert.Equal((0, "Knife"), (ItemManager.instance.GetInventoryCount(), Hud.ui_ItemSlotUI.equipmentSlot.txt_Name.Content));
        Assert.False(CraftList.isValid);
    }

    /// <summary>
    /// The loss of a single point is enough, even though the player is far from dead.
    /// </summary>
    [Fact]
    public void TheMenuClosesWhenThePlayerIsStruck()
    {
        BeginOnFoot();
        Hud.SendEvent(InGameTop.ToCraftEvent);
        GameWorld.Reach("CraftMenu");
        InGameManager.instance.RecvPlayerDamage(Self.id, new PlayerMsgPackGen.RecvDamage { remain_hp = Self.data.hp - 1, damage = 1 });
        GameWorld.Reach("InGameTop");
    }

    /// <summary>Aboard, it would only tell him that he is too weak.</summary>
    [Fact]
    public void TheMenuClosesWhenTheFinishedRaftTakesThePlayerAboard()
    {
        // With so small a share, the single log on the island finishes the raft.
        game.Rooms.Rules = MatchRules.Default with { RaftShare = 0.001f, Departure = 60 };
        game.PlanIsland(plan => plan with { Tools = [(ItemIds.Log, 0, 14.5f)] });
        Begin();
        AwaitControls();
        Walk(new Vector3(0, 0, 10));
        // The key stays down until the raft is finished, which carries him from z = 10 over the
        // log at 14.5 and onward.
        Input.Press(Key.W);
        Until(() => InGameManager.instance.questProgress == QuestProgress.StandbyEscape, "the finished raft");
        Input.Release(Key.W);
        // The menu has to open in the gap between the finished raft and the player's going aboard,
        // or there would be nothing to close.
        Hud.SendEvent(InGameTop.ToCraftEvent);
        GameWorld.Reach("CraftMenu");
        Until(() => Self.data.escape_state == PlayerEscapeState.Ready, "the player aboard");
        GameWorld.Reach("InGameTop");
    }

    /// <summary>The news of the last thing taken still waits when the menu opens. It must not close it.</summary>
    [Fact]
    public void WhoIsInAHurryCraftsRightAfterTakingThings()
    {
        game.PlanIsland(plan => plan with { Tools = [(ItemIds.Stone, 0, 12), (ItemIds.Rope, 1, 12)] });
        Begin();
        AwaitControls();
        Walk(new Vector3(0.5f, 0, 12));
        foreach (var item in ItemManager.instance.GetFieldItems().list.ToArray()) InGameManager.instance.SendGetItem(Self.id, false, item.key);
        Until(() => ItemManager.instance.GetInventoryCount() == 2, "stone and rope in the inventory");
        Tap(Key.C);
        Until(() => CraftPage != null && !PageManager.instance.isChanging, "the menu");
        // Nothing has been chosen in the list, so this also relies on the knife being selected
        // when the menu opens.
        Tap(Key.F);
        Until(() => Hud.ui_ItemSlotUI.equipmentSlot.txt_Name.Content == "Knife", "the knife");
    }

    [Fact]
    public void AllThatTheMenuOffersCanBeMade()
    {
        var recipes = new List<CraftContainer.Access>();
        // Next moves the same variable on, so the list relies on Add keeping the row as it is at
        // that moment.
        for (var row = CraftContainer.instance.GetTop(); row.isValid; row.Next()) recipes.Add(row);
        // Within reach, but not at his feet, where he would take them up by himself
        var heap = recipes.SelectMany(GetMaterials).Select((item, i) => (item, 2 + i % 4 * 0.1f, 12 + i / 4 * 0.1f)).ToArray();
        // The heap has four things to a row, 0.1 apart. The sixth, with i = 5, lies at x = 2.1 and
        // z = 12.1, while the player stops at x = 0.
        game.PlanIsland(plan => plan with { Tools = heap });
        // He alone has the whole list.
        Begin(isPsychopath: true);
        AwaitControls();
        Walk(new Vector3(0, 0, 12));

        var items = ItemManager.instance;
        foreach (var recipe in recipes)
        {
            foreach (int material in GetMaterials(recipe))
            {
                int id = items.GetFieldItems().list.First(pair => pair.value.itemID == material).key;
                InGameManager.instance.SendGetItem(Self.id, false, id);
                // Has to be awaited before the next round. If a recipe needs two of the same
                // material, First would otherwise find the same thing again.
                Until(() => items.GetFieldItem(id) == null, $"{material} in the inventory");
            }
            GameWorld.Tap(InGameTop.ToCraftEvent);
            GameWorld.Reach("CraftMenu");
            CraftPage.SendEvent(CraftMenu.SelectElementEvent, recipe.container_key);
            Assert.True(CraftPage.craftButton.Interactable, $"Recipe {recipe.container_key}");
            GameWorld.Tap(CraftMenu.CraftEvent);
            GameWorld.Reach("InGameTop");

            // What was made may land in the hand instead of the bag, as the knife does, so the
            // equipped item is counted with the four slots.
            var carried = Enumerable.Range(0, 4).Select(slot => items.GetItem(slot).id).Append(items.equipmentManager.equipmentId);
            Assert.Contains(recipe.craftTargetId, carried);
        }

        // Yields a material as often as the recipe needs it: two of one and one of another give
        // three entries. Places without an item, with an id of 0 or less, give none.
        static IEnumerable<int> GetMaterials(CraftContainer.Access recipe)
        {
            for (int i = 0; i < CraftContainer.Access.materialItemIdCount; i++)
                for (int n = 0; n < recipe.requiredNum(i) && recipe.materialItemId(i) > 0; n++) yield return recipe.materialItemId(i);
        }
    }
}
