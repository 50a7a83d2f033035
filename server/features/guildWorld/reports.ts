/** What has come of a member's marches. A report may hold something that he fetches by reading it. */
import { eCmdType, toJson } from "../../../client/message/commands";
import { enumInvZ7Z8Str, eRankType, GuildFightInfoActionCode } from "../../../client/message/enums";
import { slgFightReport } from "../../../client/message/vq/unionWorld";
import type { ItemPair } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { guildOf, onMemberEnter, onMemberLeave, requireGuild } from "../../guilds";
import { deltaOf, grant } from "../../players";
import type { Answer, Player } from "../../Player";
import { Refused, refuse } from "../../refuse";
import { sendMail } from "../mails";
import { rankedScore } from "../rankings";
import { explorerOf } from "./state";

const MOST_KEPT = 60;
/** What was left on the map. */
const LEFT_MAIL = 5800;
const { ReadAndGetReward, Delete } = GuildFightInfoActionCode;

export interface NewReport extends Partial<
  Omit<slgFightReport, "guid" | "time" | "invStr" | "invStr1" | "isGet">
> {
  /** For what he has won, and for what he has helped with. */
  reward?: readonly Readonly<ItemPair>[] | null;
  helpReward?: readonly Readonly<ItemPair>[] | null;
}

/** Residents read none. */
export function report(player: Player, { reward, helpReward, ...fields }: NewReport): void {
  if (player.isResident) return;
  const held = explorerOf(player);
  const shown = (pairs: typeof reward) => (pairs?.length ? toJson(deltaOf(player, pairs)) : "");
  const one = Object.assign(new slgFightReport(), fields, {
    guid: `report${++held.numbered}`,
    time: player.server.now,
    invStr: shown(reward),
    invStr1: shown(helpReward),
  });
  held.spoils[one.guid] = [...(reward ?? []), ...(helpReward ?? [])].map(([key, n]) => [key, n]);
  held.reports.push(one);
  if (!guildOf(player)) mailSpoils(player, [one]);
  tellReports(player, [one]);
  const old = held.reports.splice(0, held.reports.length - MOST_KEPT);
  if (old.length > 0) player.push(eCmdType.slgFightInfoReward, closing(player, Delete, old));
}

function tellReports(player: Player, told: slgFightReport[]): void {
  const explored = rankedScore(player, eRankType.explorerScoreRank);
  player.push(eCmdType.slgFightInfo, { numbers: [explored], texts: [toJson(told)] });
}

/** What he has earned on the map and not fetched comes after him. */
export function mailLeft(player: Player, reward: ItemPair[]): void {
  if (reward.length > 0) sendMail(player, LEFT_MAIL, { reward, isPaid: false });
}

/** Reports are read in a guild only. */
function mailSpoils(player: Player, read: readonly slgFightReport[]): void {
  for (const one of read) one.isGet = 1;
  mailLeft(
    player,
    read.flatMap(({ guid }) => take(player, guid)),
  );
}

export function reports(server: GameServer): void {
  onMemberEnter(server, (player) => tellReports(player, explorerOf(player).reports));
  // His points of exploration begin anew with the week.
  server.onNewDay((player) => {
    if (player.connection && guildOf(player)) tellReports(player, []);
  });

  // What lies ready in his former guild's country he cannot fetch there any more.
  onMemberLeave(server, (player) => {
    const held = explorerOf(player);
    mailSpoils(player, held.reports);
    held.reports = held.reports.filter(({ isPrivate }) => !isPrivate);
  });

  server.onCommand(eCmdType.slgFightInfoReward, (player, [action], [guid = ""]) => {
    requireGuild(player);
    const held = explorerOf(player);
    const isClosed = ({ isGet }: slgFightReport) => isGet > 0;
    const applies = (one: slgFightReport) =>
      action === ReadAndGetReward
        ? !isClosed(one)
        : isClosed(one) || !held.spoils[one.guid]?.length;
    if (action !== ReadAndGetReward && action !== Delete) refuse(Refused.BadRequest);
    // What stands on the map is fetched there, one by one.
    const chosen = held.reports.filter((one) =>
      guid ? one.guid === guid : !one.isPrivate && applies(one),
    );
    if (guid && chosen.length === 0) refuse(Refused.Outdated);
    if (guid && action === ReadAndGetReward && isClosed(chosen[0])) refuse(Refused.AlreadyClaimed);
    const answer = closing(player, action, chosen);
    for (const one of chosen) one.isGet = 1;
    const isGone = (one: slgFightReport) => action === Delete || one.isPrivate;
    held.reports = held.reports.filter((one) => !chosen.includes(one) || !isGone(one));
    return answer;
  });
}

/** What was not fetched from them is not lost. */
function closing(
  player: Player,
  action: GuildFightInfoActionCode,
  closed: readonly slgFightReport[],
): Answer<eCmdType.slgFightInfoReward> {
  const guids = closed.map(({ guid }) => guid);
  const goods = guids.flatMap((guid) => take(player, guid));
  // Many a little thing lies on the map of an evening: he picks up one after another.
  const isPickedUp = closed.every(({ isPrivate }) => isPrivate);
  const tag = isPickedUp ? enumInvZ7Z8Str.floatingText : "";
  const inv = goods.length > 0 ? toJson(grant(player, goods, tag)) : "";
  return { numbers: [action], texts: [toJson(guids), inv] };
}

function take(player: Player, guid: string): ItemPair[] {
  const { spoils } = explorerOf(player);
  const goods = spoils[guid] ?? [];
  delete spoils[guid];
  return goods;
}
