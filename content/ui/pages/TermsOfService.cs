namespace Game.Content;

/// <summary>
/// The terms that players agree to. When you change them, give the group "account/TermsOfService" of the texts a higher
/// version, so that everybody is asked again.
/// </summary>
internal static class TermsOfService
{
    public const string Text =
        """
        <b>1. The game.</b> Brackwater is there to be played. You may play it on as many devices as you like, with one account on one device at a time.

        <b>2. Your account.</b> It belongs to you alone. Tell nobody your transfer code: whoever has it has your account.

        <b>3. The others.</b> Hunt them, fool them, leave them on the beach: that is the game. Insults, threats and names that hurt are not, and nobody has to play with somebody who keeps that up.

        <b>4. Fair play.</b> With others, play with your own hands: a program that plays for you spoils it for everybody.

        <b>5. Things in the game.</b> Coins, gems, characters and titles are for use in the game. They can't be sold.

        <b>6. Changes.</b> The island changes, and these terms may, too. When they do, you are asked again.
        """;
}
