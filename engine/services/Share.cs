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
        if (!string.IsNullOrEmpty(picture) && Keep(picture))
            Toast.Show("Ready to share", all == "" ? "The picture is in your Pictures." : "The picture is in your Pictures, its text is copied.");
        else if (all != "") Toast.Show("Copied", "Paste it wherever you like.");
    }

    private static bool Keep(string picture)
    {
        // A program without a name keeps no files.
        if (AppInfo.Name == "" || Files.Read(picture) is not { } bytes) return false;
        string folder = Environment.GetFolderPath(Environment.SpecialFolder.MyPictures, Environment.SpecialFolderOption.Create);
        return folder != "" && Files.Write(Path.Combine(folder, $"{AppInfo.Name} {DateTime.Now:yyyy-MM-dd HH.mm.ss.fff}{Path.GetExtension(picture)}"), bytes);
    }
}
