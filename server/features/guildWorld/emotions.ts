/** What the members show above their camps. */
import { eCmdType, type MemberEmotion, toJson } from "../../../client/message/commands";
import type { GameServer } from "../../GameServer";
import { type Guild, onMemberEnter, onMemberLeave, requireGuild } from "../../guilds";
import { Refused, refuse } from "../../refuse";
import { stateOf } from "../../state";

/** "kind_picture" */
const EMOTION = /^\w{1,12}_\w{1,24}$/;

/**
 * One record per guild, keyed by username, so a member has one emotion at a time and a new one
 * replaces the last.
 */
const shownIn = stateOf("guildEmotions", (_: Guild) => ({
  byUser: {} as Record<string, MemberEmotion>,
}));

export function emotions(server: GameServer): void {
  onMemberEnter(server, (player, guild) => {
    const { byUser } = shownIn(guild);
    if (Object.keys(byUser).length > 0)
      player.push(eCmdType.unionEmotion, { texts: [toJson(byUser)] });
  });
  onMemberLeave(server, ({ username }, guild) => {
    // Otherwise whoever enters later would still be sent the emotion of a member who has left.
    delete shownIn(guild).byUser[username];
  });
  server.onCommand(eCmdType.unionEmotion, (player, _, [emotionStr]) => {
    const guild = requireGuild(player);
    if (!EMOTION.test(emotionStr)) refuse(Refused.BadRequest);
    const { username } = player;
    const emotion = (shownIn(guild).byUser[username] = { username, emotionStr });
    // The same shape as the push on entering, a record keyed by username, only with a single
    // entry.
    const answer = { texts: [toJson({ [username]: emotion })] as const };
    // The sender is passed over because the same text reaches him as the answer to his command.
    for (const member of guild.online)
      if (member !== player) member.push(eCmdType.unionEmotion, { texts: [...answer.texts] });
    return { texts: [...answer.texts] };
  });
}
