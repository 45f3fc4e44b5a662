/*
 * Seals settings into an invitation and opens them with the code in either case of letters. A
 * wrong code, changed bytes or too few of them give null and no exception.
 */
using System.IO;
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
        // One flipped bit has to spoil it even with the right code.
        invitation[^1] ^= 1;
        Assert.Null(Invitation.Open(invitation, "K7QM4XRT9B"));
        Assert.Null(Invitation.Open(new byte[5], "K7QM4XRT9B"));
    }

    [Theory]
    [InlineData("127.0.0.1")]
    [InlineData("127.0.0.1/")]
    [InlineData("127.0.0.1/..")]
    public void AnInvitationNeedsAnAddressAndACode(string invitation) =>
        Assert.StartsWith("An invitation is an address and a code", Assert.Throws<InvalidDataException>(() => Invitation.Accept(invitation)).Message);
}
