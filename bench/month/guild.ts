/** A member's quarter of an hour: names, donations, helping hands, and marches on the map. */
import { eCmdType, type TeamMate, toJson } from "../../client/message/commands";
import {
  eTeamtype,
  FightEndCode,
  GuildDonateType,
  GuildFightInfoActionCode,
} from "../../client/message/enums";
import type { cUnionDataList } from "../../client/message/vq/unionData";
import type { unionHelp } from "../../client/message/vq/unionWorks";

import type { Phone } from "./Phone";

const GUILD_BOSS_MATES = 2;

export function joinGuild(phone: Phone): void {
  // The answer to this request is what told reads on the next line, so the request has to go
  // first.
  if (!phone.ask(eCmdType.unionList)) return;
  const guilds = phone.told<cUnionDataList[]>(eCmdType.unionList) ?? [];
  // He applies to the first ten at once, as one JSON list of ids.
  phone.ask(eCmdType.unionJoin, [], [toJson(guilds.slice(0, 10).map(({ fId }) => fId))]);
}

export function helpGuild(phone: Phone): void {
  // Signing in doubles as the test of membership: if it is refused he looks for a guild, and the
  // rest of the visit is dropped.
  if (!phone.ask(eCmdType.unionSign, [0])) return joinGuild(phone);
  // No count is kept here; the refusal of a donation ends the loop.
  while (phone.ask(eCmdType.unionScienceDonate, [GuildDonateType.Normal]));
  // Nothing is asked for here: this is the list as last told, and without one there is nobody to
  // help.
  const requests = phone.told<unionHelp[]>(eCmdType.unionHelpList) ?? [];
  if (requests.length > 0)
    phone.ask(eCmdType.unionHelp, [], [toJson(requests.map(({ guid }) => guid))]);
  study(phone);
}

/** What the radar finds is walked to. The armies come home by themselves. */
export function march(phone: Phone): void {
  phone.ask(eCmdType.slgFightInfoReward, [GuildFightInfoActionCode.ReadAndGetReward]);
  // Each turn finds one thing and passes its text on to the dispatch. Only a refused exploration
  // ends the loop; a refused dispatch does not.
  while (phone.ask(eCmdType.unionSLGExplore))
    phone.ask(eCmdType.unionSLGRadarDispatch, [], [phone.toldText(eCmdType.unionSLGExplore)]);
}

function study(phone: Phone): void {
  if (!phone.ask(eCmdType.unionScienceData)) return;
  // The answer has four texts, read by position: 0 is what is unlocked, 2 what is learned, 3 what
  // is being learned. Position 1 is skipped, and a missing text counts as an empty list.
  const [unlocked = [], , learned = [], learning = []] = [0, 1, 2, 3].map((text) =>
    phone.told<unknown[]>(eCmdType.unionScienceData, text),
  );
  const next = unlocked.find((id) => !learned.includes(id));
  // Nothing new is begun while another study is running.
  if (next && learning.length === 0) phone.ask(eCmdType.unionScienceStudy, [Number(next)]);
}

/** On his days the guild's boss is visited with the shadows of the strongest mates. */
export function visitGuildBoss(phone: Phone): void {
  const type = eTeamtype.unionBoss;
  if (!phone.ask(eCmdType.teamList, [type])) return;
  const mates = phone.told<TeamMate[]>(eCmdType.teamList) ?? [];
  // A mate without a number of shadows counts as having none. The list's own order decides which
  // two are taken.
  const team = mates.filter(({ shadowsLeft = 0 }) => shadowsLeft > 0).slice(0, GUILD_BOSS_MATES);
  for (const { username } of team) phone.ask(eCmdType.teamSelect, [type, 0, 0], [username]);
  // The mates come in the order in which they were selected, and he himself comes last.
  const order = toJson([...team.map(({ username }) => username), phone.player.username]);
  if (!phone.ask(eCmdType.unionBossFight, [], [order])) return;
  // The fight's row is taken from what was told of it, as the closing request must name the same
  // row.
  const row = phone.toldNumber(eCmdType.teamFight, 1);
  phone.ask(eCmdType.teamFightEnd, [type, row, FightEndCode.Normal]);
}
