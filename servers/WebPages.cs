/*
 * Builds the HTML that the web server sends for addresses below web/. Get picks a constant body by
 * the page's name, and Page puts the shared head before it. Nothing is read from disk or kept
 * between calls, so no lock is needed. Pictures and links in the bodies are relative: they resolve
 * against web/, where the web server redirects pictures/NAME to the file server.
 */
namespace Servers;

/// <summary>The web pages that the game shows.</summary>
internal static class WebPages
{
    /// <summary>
    /// The match is exact and case-sensitive. Null, which comes from the bare web/ address, and
    /// unknown names such as "Privacy" give the news, so a mistyped link shows that page instead of
    /// an error.
    /// </summary>
    public static string Get(string? name) => name switch
    {
        "privacy" => Page("Privacy policy", Privacy),
        "castaways" => Page("Who are they?", Castaways),
        _ => Page("News", News),
    };

    /// <summary>
    /// Both arguments go in unescaped, so they must be ready HTML and never text from a request.
    /// The charset is declared because bodies hold characters beyond ASCII, such as the stars.
    /// </summary>
    private static string Page(string title, string content) => $"<!doctype html><head><meta charset=utf-8><title>{title}</title></head>{content}";

    /// <summary>
    /// The entries stand newest first, as nothing sorts them. The link "castaways" becomes
    /// web/castaways and must equal a name in Get, or it leads back here.
    /// </summary>
    private const string News =
        """
        <article>
        <img src="pictures/news1.webp">
        <time>18 December</time>
        <h2>A light in the dusk</h2>
        <p>There is a second island: Lantern Crook, a hook of sand round a quiet bay. After each match the wind takes you to the other one.</p>
        </article>
        <article>
        <img src="pictures/news2.webp">
        <time>12 December</time>
        <h2>Three for the open sea</h2>
        <p>Saffi, Grint and Orla have been seen on the beach. Look for their banner in the gacha.</p>
        <a href="castaways">Who are they?</a>
        </article>
        <article>
        <img src="pictures/news3.webp">
        <time>1 December</time>
        <h2>New here?</h2>
        <p>Missions reward you from your first match on, and what has washed ashore for you waits in your presents.</p>
        </article>
        """;

    /// <summary>
    /// Reached from the link in the news.
    /// </summary>
    private const string Castaways =
        """
        <section>
        <article>
        <img src="pictures/who1.webp">
        <small>★★★ Adventurer</small>
        <h2>Saffi</h2>
        <p>Has walked round the island twice to see whether it gets any larger. Quick on her feet, and quicker with an axe.</p>
        </article>
        <article>
        <img src="pictures/who2.webp">
        <small>★★★ Wild one</small>
        <h2>Grint</h2>
        <p>Says that the bear suit keeps the bears away. There are no bears. Nobody runs faster or knows machines better.</p>
        </article>
        <article>
        <img src="pictures/who3.webp">
        <small>★★★ All-rounder</small>
        <h2>Orla</h2>
        <p>Has packed for every weather, and for you too. Good at everything, and pockets for all of it.</p>
        </article>
        </section>
        <p>Every draw that brings characters may bring one of them. Its rates say how often.</p>
        """;

    /// <summary>
    /// Needs no pictures, so it reads the same when the file server has no content.
    /// </summary>
    private const string Privacy =
        """
        <h1>What we know about you</h1>
        <p>As little as the game needs.</p>
        <h2>Kept with your account</h2>
        <ul>
        <li>the name you choose, your character, and what you have won and collected</li>
        <li>who your friends are, and what you write to them in the game</li>
        <li>a number by which we know your device again, so that you need no password</li>
        <li>the kind of device and its system, so that we can find out why something doesn't work</li>
        </ul>
        <h2>Seen by others</h2>
        <p>Your name, title, rank, character and the comment on your profile.</p>
        <h2>Not kept</h2>
        <p>Where you are, who you are outside the game, and anything else that is on your device.</p>
        <h2>Advertisements</h2>
        <p>You see them only when you ask for one. They are not told who you are.</p>
        <h2>Removing it</h2>
        <p>Write to us with your support ID, and we remove the account with everything in it.</p>
        """;
}
