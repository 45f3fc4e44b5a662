using Servers;

namespace ServerTests.Players;

public sealed class InvitationTests
{
    [Fact]
    public void OnlyTheCodeOpensAnInvitation()
    {
        byte[] invitation = Invitation.Seal(new() { ["login-salt"] = "secret" }, "K7QM4XRT9B");
        Assert.Equal("secret", Invitation.Open(invitation, "k7qm4xrt9b")["login-salt"]);
        Assert.Null(Invitation.Open(invitation, "K7QM4XRT9C"));
        invitation[^1] ^= 1;
        Assert.Null(Invitation.Open(invitation, "K7QM4XRT9B"));
        Assert.Null(Invitation.Open(new byte[5], "K7QM4XRT9B"));
    }
}
