/*
 * Fixes the bytes of message bodies and the packing of commands. Bodies pairs messages with the
 * hex they must produce; the theory writes a message, compares, reads the hex into a new object of
 * the same class and writes that one again. Two more tests deal with commands, whose arguments
 * GetCommand rebuilds from a class name in the bytes, and check that unsuitable names are refused.
 */
using App.Network;

namespace Tests.Net;

public class MasterMessageTests
{
    /// <summary>
    /// The hex is split by field. A text has a count of two bytes; an int has four bytes,
    /// little-endian, so 1200 (0x04B0) is B0040000. A block of bytes has a count of four bytes in
    /// MessageBytes, MessageTeamMember and MessageBotInfo, but of two in MessageSessionBytes.
    /// </summary>
    public static TheoryData<SMessageBase, string> Bodies =>
        new()
        {
            {
                new MessageAuthentication
                {
                    accId = 7,
                    login = "x",
                    result = AuthResult.Success,
                },
                "07000000" + "010078" + "0000" + "0000" + "0200"
            },
            {
                new MessageRegisterAccount
                {
                    // Without a result the body ends after four fields; the next case, with
                    // Success, goes on with the result and the account id.
                    login = "a",
                    password = "b",
                    primaryId = "c",
                },
                "010061" + "010062" + "010063" + "0000"
            },
            {
                new MessageRegisterAccount { result = AuthResult.Success, accId = 9 },
                "0000" + "0000" + "0000" + "0000" + "0200" + "09000000"
            },
            {
                new MessageLadder { SessionKey = "k", result = TypeLadderResult.Fail },
                "0000" + "01006B" + "0200" + "0000" + "00"
            },
            {
                new MessageLadder { PreferredRegions = { Regions.Asia, Regions.WesternEurope } },
                "0000" + "0000" + "0000" + "0000" + "020100"
            },
            {
                new MessagePeerRegister
                {
                    // PeerMessageResult takes four bytes here, while AuthResult takes two in the
                    // cases above.
                    pid = 1,
                    login = "a",
                    password = "b",
                    peerIp = "c",
                    result = PeerMessageResult.Success,
                    error = "d",
                    region = Regions.CentralAmerica,
                },
                "0000" + "01000000" + "010061" + "010062" + "010063" + "01000000" + "010064" + "02"
            },
            {
                new MessagePeerPlayerInfo { accId = 5, nickName = "n" },
                "05000000" + "01006E"
            },
            {
                new MessagePlayerRatingArgs
                {
                    accId = 5,
                    isBot = true,
                    pvpRating = 1200,
                },
                "05000000" + "01" + "B0040000"
            },
            {
                new MessageBotInfo(1) { pvpRating = 2, botInfo = [3] },
                "01000000" + "02000000" + "01000000" + "03"
            },
            { new MessageBytes(), "00000000" },
            { new MessageBytes([1, 2]), "02000000" + "0102" },
            { new MessageTeamMember(1, [2]), "01000000" + "01000000" + "02" },
            { new MessageSessionBytes("k", [1, 2]), "01006B" + "0200" + "0102" },
            {
                new MessageSessionString("v") { SessionKey = "k" },
                "01006B" + "010076"
            },
            {
                new MessageSession { SessionKey = "k" },
                "01006B"
            },
        };

    [Theory]
    [MemberData(nameof(Bodies))]
    public void AMessageHasItsBodyAndReadsItBack(SMessageBase message, string body)
    {
        Assert.Equal(body, Write(message));

        // The classes in Bodies need a public constructor without parameters, or CreateInstance
        // throws. Bytes are compared, not fields, so a new field is covered once Serialize writes
        // it and the expected hex includes it.
        var read = (SMessageBase)Activator.CreateInstance(message.GetType())!;
        read.Deserialize(new SNetworkReader(Convert.FromHexString(body)));
        Assert.Equal(body, Write(read));
    }

    [Fact]
    public void ACommandTravelsWithTheClassOfItsArguments()
    {
        var packed = MessageSharedCommand.GetMessage("CmdTest", new MessageSessionString("v"));
        var command = MessageSharedCommand.GetCommand(packed);

        Assert.Equal("CmdTest", command.name);
        Assert.Equal("v", Assert.IsType<MessageSessionString>(command.args).Value);
    }

    [Theory]
    [InlineData("System.IO.FileInfo")]
    [InlineData("ApplicationSystems.MessageBytes")]
    [InlineData("")]
    public void OnlyClassesOfArgumentsAreMadeForACommand(string type)
    {
        // Builds by hand the start of a packed command: its name, then the class name. Nothing
        // follows, and a reader that runs out of bytes throws IndexOutOfRangeException, so
        // InvalidDataException shows that the class name itself was refused.
        var writer = new SNetworkWriter();
        writer.Write("CmdTest");
        writer.Write(type);

        Assert.Throws<InvalidDataException>(() => MessageSharedCommand.GetCommand(new MessageBytes(writer.ToArray())));
    }

    static string Write(SMessageBase message)
    {
        var writer = new SNetworkWriter();
        writer.Write(message);
        return Convert.ToHexString(writer.ToArray());
    }
}
