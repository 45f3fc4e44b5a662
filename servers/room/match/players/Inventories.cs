using System.Numerics;

namespace Servers.Matches;

/// <summary>The things that players carry: picked up, put down, eaten and lost, and the weapon in the hand.</summary>
internal sealed class Inventories(Match match)
{
    private const float PickUpReach = 3, PutDownReach = 1.5f;

    // Seconds from putting one weapon down to taking another
    private const float ChangeTime = 0.5f;

    private double nextMeal;

    public void OnGet(MatchPlayer player, int id)
    {
        if (!player.CanAct) return;
        if (match.Items.Find(id) is not { } item)
        {
            // Somebody else has taken it. A bot that isn't told would wait beside the item for ever.
            match.Clients.Send(match.Clients.Of(player), PacketOwner.Field, GroundItems.RemoveNotice(id));
            TakeBackWeapon(player);
            return;
        }
        if (player.DistanceTo(item.pos) > PickUpReach)
        {
            TakeBackWeapon(player);
            return;
        }
        if (ItemContainer.instance.Get(item.itemid).type == ItemType.Equip)
        {
            // He has only walked over it. To change weapons, a client puts the old one down first.
            if (player.Weapon != 0) return;
            match.Items.Remove(item);
            player.Weapon = item.itemid;
        }
        else if (TryTake(player, item.itemid)) match.Items.Remove(item);
        else if (player.FreeSlots() > 0) match.Hints.OnLeaveSnack(player, item.itemid);
        else match.Refuse(player, SvErr.ItemLimit);
        Send(player);
        if (player.Weapon == item.itemid || Array.IndexOf(player.Inventory, item.itemid) >= 0) match.Hints.OnTake(player, item.itemid);
    }

    public void OnPut(MatchPlayer player, int slot, Vector3 place)
    {
        if (!player.CanAct || (uint)slot >= MatchPlayer.InventorySlots || player.Inventory[slot] == 0) return;
        int item = player.Inventory[slot];
        player.Inventory[slot] = 0;
        Send(player);
        if (player.Health < player.MostHealth && ItemContainer.instance.Get(item).IsEatenBy(player.Role))
        {
            Eat(player, item);
            return;
        }
        match.Items.Add(Near(player, place), item);
        match.Hints.OnPut(player);
    }

    public void OnPutWeapon(MatchPlayer player, Vector3 place)
    {
        if (!player.CanAct || player.Weapon == 0) return;
        int weapon = player.Weapon;
        player.Weapon = 0;
        Send(player);
        match.Items.Add(Near(player, place), weapon);
        (player.LastWeapon, player.DisarmedAt) = (match.Items.All[^1].uniqid, match.Now);
    }

    public static bool TryPut(MatchPlayer player, int item)
    {
        int slot = player.FreeSlot();
        if (slot >= 0) player.Inventory[slot] = item;
        return slot >= 0;
    }

    /// <summary>Takes a weapon into the hand; the old one falls to the ground.</summary>
    public void Arm(MatchPlayer player, int weapon)
    {
        int old = player.Weapon;
        player.Weapon = weapon;
        if (old != 0) match.Items.Add(player.Position, old);
    }

    public void DropAll(MatchPlayer player)
    {
        Span<int> dropped = stackalloc int[MatchPlayer.InventorySlots + 1];
        int count = 0;
        foreach (int item in player.Inventory)
            if (item != 0) dropped[count++] = item;
        if (player.Weapon != 0) dropped[count++] = player.Weapon;
        Array.Clear(player.Inventory);
        player.Weapon = 0;
        match.Items.Add(player.Position, dropped[..count]);
        Send(player);
    }

    /// <summary>
    /// There is no button to eat. Hurt players eat food from their inventory as soon as none of it would be wasted.
    /// </summary>
    public void Tick()
    {
        if (match.Now < nextMeal) return;
        nextMeal = match.Now + match.Rules.EatInterval;
        foreach (var player in match.Players)
            if (player.IsUp && player.Health < player.MostHealth) EatFromInventory(player);
    }

    public void Send(MatchPlayer player)
    {
        var notice = PlayerMsgPackGen.InventoryUpdateNotice.Get();
        notice.bot_userid = Clients.BotId(player);
        notice.equip_inventory.itemid = player.Weapon;
        WriteItems(player.Inventory, notice.inventory, withEmpty: false);
        WriteItems(player.Capsules, notice.capsule_inventory, withEmpty: true);
        match.Clients.SendOwn(player, notice);
    }

    public IngameMsgPackGen.BotData BotData(MatchPlayer bot)
    {
        var data = new IngameMsgPackGen.BotData { userid = bot.Id };
        data.equip_inventory.itemid = bot.Weapon;
        WriteItems(bot.Inventory, data.inventory, withEmpty: false);
        WriteItems(bot.Capsules, data.capsule_inventory, withEmpty: false);
        match.Skills.Write(bot, data.skill_data);
        return data;
    }

    public static void WriteItems(int[] items, Quoll.Collections.List<IngameMsgPackGen.InventoryItem> into, bool withEmpty)
    {
        for (int slot = 0; slot < items.Length; slot++)
            if (items[slot] != 0 || withEmpty) into.Add(new() { slot_no = slot, itemid = items[slot] });
    }

    private void EatFromInventory(MatchPlayer player)
    {
        for (int slot = 0; slot < MatchPlayer.InventorySlots; slot++)
        {
            if (!TryEat(player, player.Inventory[slot])) continue;
            player.Inventory[slot] = 0;
            Send(player);
            return;
        }
    }

    private bool TryEat(MatchPlayer player, int itemId)
    {
        if (!ItemContainer.instance.Get(itemId).IsNeededBy(player.Role, player.MostHealth - player.Health)) return false;
        Eat(player, itemId);
        return true;
    }

    private void Eat(MatchPlayer player, int food)
    {
        match.Effects.Apply(ItemContainer.instance.Get(food).effectParameter1, player, player);
        // The texts for notices have a row for each food. The bar of health shows what heals, too.
        if (food == ItemIds.TaintedCoconut) match.Tell(player, food);
        else match.TryTell(player, food);
    }

    // To change weapons, a client puts the old one down first. If somebody else was faster at the new one, the player gets the old one back.
    private void TakeBackWeapon(MatchPlayer player)
    {
        if (player.Weapon != 0 || match.Now - player.DisarmedAt > ChangeTime || match.Items.Find(player.LastWeapon) is not { } weapon) return;
        match.Items.Remove(weapon);
        player.Weapon = weapon.itemid;
        Send(player);
    }

    /// <summary>
    /// Snacks leave room for pieces of the raft: the last pocket takes none, and when a piece fills it, a snack falls to the player's feet. Bots
    /// eat all food at once.
    /// </summary>
    private bool TryTake(MatchPlayer player, int itemId)
    {
        if (player.IsBot && ItemContainer.instance.Get(itemId).IsFood())
        {
            if (ItemContainer.instance.Get(itemId).IsEatenBy(player.Role)) Eat(player, itemId);
            return true;
        }
        if (MakesRoom(itemId)) return player.FreeSlots() > 1 && TryPut(player, itemId) || TryEat(player, itemId);
        if (!TryPut(player, itemId)) return TryEat(player, itemId);
        int snack = player.FreeSlots() > 0 ? -1 : Array.FindIndex(player.Inventory, MakesRoom);
        if (snack >= 0)
        {
            match.Items.Add(player.Position, player.Inventory[snack]);
            match.Hints.OnLeaveSnack(player, player.Inventory[snack]);
            player.Inventory[snack] = 0;
        }
        return true;

        bool MakesRoom(int item) => ItemContainer.instance.Get(item).MakesRoomForRaft(player.Role, match.Progress);
    }

    private static Vector3 Near(MatchPlayer player, Vector3 place) => player.DistanceTo(place) <= PutDownReach ? place with { Y = 0 } : player.Position;
}
