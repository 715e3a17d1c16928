using System.Numerics;
using Microsoft.AspNetCore.Http;
using OrvPlugin;
using OrvPlugin.Tests;
using OrvPlugin.UI;
using SkiaSharp;

namespace Game.Tests.Ui;

public sealed class PictureSourceTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("pictures").FullName;
    readonly Stage stage = new();

    public void Dispose()
    {
        AtlasManager.Reset();
        stage.Dispose();
        Directory.Delete(folder, true);
        Resources.Refresh();
    }

    [Fact]
    [Logs("icons/feature, nothing")]
    public void PicturesOfAnUpdateGoFirst()
    {
        Directory.CreateDirectory($"{folder}/art/{AtlasManager.UIAtlasUpdate}");
        File.WriteAllText($"{folder}/art/{AtlasManager.UIAtlasUpdate}/bag.svg",
            """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 7 7"/>""");
        Resources.AddFolder(folder);
        AtlasManager.Reset(); // as before any login

        Assert.Equal(64, AtlasManager.GetSprite("icons/feature", "bag")!.Size.X);
        AtlasManager.Init();
        Assert.Equal(7, AtlasManager.GetSprite("icons/feature", "bag")!.Size.X);
        Assert.Equal(64, AtlasManager.GetSprite("icons/feature", "mail")!.Size.X);
        AtlasManager.Reset();
        Assert.Equal(64, AtlasManager.GetSprite("icons/feature", "bag")!.Size.X);
        Assert.Null(AtlasManager.GetSprite("icons/feature", "nothing"));
    }

    [Fact]
    [Logs("Download Texture Fail")]
    public void ADownloadedPictureIsKeptAndADamagedOneIsNot()
    {
        using var server = new ScriptedServer();
        using var pixels = new SKBitmap(3, 2);
        byte[] png = pixels.Encode(SKEncodedImageFormat.Png, 100).ToArray();
        int asked = 0;
        server.Pages["good"] = context => { asked++; return context.Response.Body.WriteAsync(png).AsTask(); };
        server.Pages["bad"] = context => { asked++; return context.Response.WriteAsync("no picture"); };

        Image? Fetch(string page)
        {
            bool done = false;
            var texture = new DownloadTexture(folder, server.WebUrl + page);
            texture.LoadAsync(() => done = true);
            World.Current.StepUntil(() => done);
            return texture.Pic;
        }

        Assert.Equal(new Vector2(3, 2), Fetch("good")!.Size);
        Assert.NotNull(Fetch("good"));
        Assert.Equal(1, asked);

        string kept = Directory.GetFiles(folder).Single();
        File.WriteAllText(kept, "damaged");
        Assert.Null(Fetch("good"));
        Assert.NotNull(Fetch("good"));
        Assert.Null(Fetch("bad"));
        Assert.Equal((3, kept), (asked, Directory.GetFiles(folder).Single()));
    }

    [Fact]
    public void TheMaskLeavesOneRectangleFree()
    {
        stage.Resize(1280, 720);
        var node = new Node("Mask", UI.Help.Node);
        node.Add<UiRect>().Fill();
        var mask = node.Add<QuadMask>();
        mask.Set(new(new(200, 100), new(400, 300)));
        stage.Run();
        bool IsDark(float x, float y) => World.Current.Get<UiSystem>().VisualAt(new(x, y)) is not null;
        Assert.False(IsDark(201, 101) || IsDark(399, 299));
        Assert.True(IsDark(199, 200) && IsDark(401, 200) && IsDark(300, 99) && IsDark(300, 301) && IsDark(1, 1) && IsDark(1279, 719));
        mask.Set(new(new(-50, -50), new(2000, 2000)));
        stage.Run();
        Assert.False(IsDark(1, 1) || IsDark(640, 360) || IsDark(1279, 719));
    }
}
