namespace Engine;

/// <summary>
/// Hands something on to other programs. A desktop has no list of those to choose from: text and link go to the
/// clipboard, a picture to the user's pictures, and a note says so.
/// </summary>
public static class Share
{
    public static void Show(string text, string link = "", string picture = "")
    {
        string all = string.Join('\n', Array.FindAll([text, link], static part => !string.IsNullOrEmpty(part)));
        Window.Clipboard = all;
        string note = all == "" ? "" : "The text is on the clipboard.";
        if (!string.IsNullOrEmpty(picture) && Keep(picture) is { } kept) note += $"\nThe picture is {kept}";
        if (note != "") Toast.Show(note.Trim());
    }

    private static string? Keep(string picture)
    {
        if (Files.Read(picture) is not { } bytes) return null;
        string folder = Environment.GetFolderPath(Environment.SpecialFolder.MyPictures);
        if (AppInfo.Name == "" || folder == "" || !Files.FolderExists(folder)) return picture;
        string kept = Path.Combine(folder, $"{AppInfo.Name} {DateTime.Now:yyyy-MM-dd HH.mm.ss}{Path.GetExtension(picture)}");
        return Files.Write(kept, bytes) ? kept : picture;
    }
}
