/*
 * Two requests without a payload, told apart by their message type alone.
 */
namespace Game.Match;

public class MessageClientRequestRespawn : EmptyMessage;

public class MessageClientRequestStartBattle : EmptyMessage;
