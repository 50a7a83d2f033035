/*
 * Gives a player one small stone a day while the gambling is on: paid for unseen, knocked sign by
 * sign, and paid out by mail. The stone is kept as JSON in `str` of a single packet in the
 * player's data, which the command, the alarm and the daily renewal all share. `layOut` puts an
 * unsold packet there until midnight, `buy` fills it and gives it a new end, and `deliver` settles
 * it. Several paths lead to `deliver`, so it marks the stone to pay once.
 */
import { alarm } from "../../alarm";
import { eCmdType, toJson } from "../../../client/message/commands";
import { FunctionOpenType, PavilionAction, ServerCounter } from "../../../client/message/enums";
import { GambleSmallStoneData } from "../../../client/message/vq/gambleStone";
import { OneRedPacketRainData } from "../../../client/message/vq/VQRedPacketMsg";
import {
  RedEnvelopeType,
  pavilionStone,
  settingsOf,
  whyNoSmallStone,
} from "../../../client/src/module/VQGambleStone/rules";
import { gamblingOn } from "../../../client/src/module/VQGambleStone/rules/openings";
import {
  VQGambleSmallJadeTbl,
  VQGambleSmallStoneTbl,
  VQRedEnvelopeTbl,
} from "../../../client/src/tbl";
import { dayStart, SECONDS_PER_DAY } from "../../../client/src/utils/calendar";
import type { CommandHandler, GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { count, pay, requireFunction } from "../../players";
import { Refused, refuse, refuseIf } from "../../refuse";
import { entryAt } from "../../requests";
import { sendMail } from "../mails";
import { cut, drawJade } from "./stones";

/** The player's one place in the pavilion: each day's stone lies in it. */
const PLACE = "taoBaoGe";

/**
 * The slot may hold a newer packet by the time this rings, hence the look at `eT`. `deliver` has
 * to be called here, since `layOut` returns before its own call if the stone was bought today.
 */
const closeLater = alarm("gambleStonePavilion", (server, username: string) => {
  const player = server.findPlayer(username);
  const packet = player && placeOf(player);
  if (!packet || server.now < packet.eT) return;
  deliver(player);
  layOut(player); // it was bought shortly before midnight
});

/** A small stone a day for everybody, bought unseen and cut alone. */
export function pavilion(server: GameServer): void {
  server.onCommand(eCmdType.gambleStone4, gambleStone4);
}

const gambleStone4: CommandHandler<eCmdType.gambleStone4> = (player, [action], [guid]) => {
  const { server } = player;
  requireFunction(player, FunctionOpenType.GambleStone, server.now);
  const packet = entryAt(player.data.rprData.rpDic, guid);
  if (!packet || packet.cfgId !== rowOfPavilion().id) refuse(Refused.Outdated);
  if (server.now >= packet.eT) refuse(Refused.Outdated);
  if (action === PavilionAction.Buy) {
    const inv = buy(player, packet);
    closeLater(server, packet.eT, player.username);
    return { numbers: [1], texts: [guid, toJson(packet), toJson(inv)] };
  }
  if (action !== PavilionAction.Knock) refuse(Refused.BadRequest);
  const stone = pavilionStone(packet) ?? refuse(Refused.BadRequest);
  if (stone.count >= stone.signs.length) refuse(Refused.AlreadyClaimed);
  stone.count++;
  packet.str = toJson(stone);
  // `deliver` reads the stone anew from `packet.str`, so the count must be written first; writing
  // it afterwards would wipe out the mail mark. With three signs, the knock that raises `count`
  // from 2 to 3 pays, and a fourth is refused.
  if (stone.count === stone.signs.length) deliver(player);
  return { numbers: [1], texts: [guid, toJson(packet), ""] };
};

/** Puts the day's stone in its place, once yesterday's is settled. */
export function layOut(player: Player): void {
  const { server, data } = player;
  const held = placeOf(player);
  if ((held && server.now < held.eT) || !gamblingOn(server.openedAt, server.now)) return;
  if (held && dayOf(held) === dayStart(server.now)) return;
  // Must come before the slot is overwritten, or an unsettled stone would be lost with its worth.
  deliver(player);
  const packet = Object.assign(new OneRedPacketRainData(), {
    guid: PLACE,
    cfgId: rowOfPavilion().id,
    eT: dayStart(server.now) + SECONDS_PER_DAY,
  });
  data.rprData.rpDic[PLACE] = packet;
  player.push(eCmdType.gambleStone4, { numbers: [1], texts: [PLACE, toJson(packet), ""] });
}

const placeOf = ({ data }: Player): OneRedPacketRainData | undefined => data.rprData.rpDic[PLACE];

/** The day whose stone it is: a bought one may be cut until after midnight. */
function dayOf(packet: OneRedPacketRainData): number {
  const stone = pavilionStone(packet);
  // Subtracting the knocking time gives back the moment of purchase; an unsold packet ends at
  // midnight, so one second less falls into its own day. Bought at 23:58 with 300 seconds to
  // knock, a stone ends at 00:03 but counts for the day before, so the next may follow at once.
  return dayStart(packet.eT - (stone ? settingsOf(stone.setId).panning_time : 1));
}

const rowOfPavilion = (): VQRedEnvelopeTbl =>
  VQRedEnvelopeTbl.getAllCfg().find(({ type }) => type === RedEnvelopeType.TaBaoGe)!;

function buy(player: Player, packet: OneRedPacketRainData) {
  const { server, chance } = player;
  const { setId } = gamblingOn(server.openedAt, server.now) ?? refuse(Refused.NotOpen);
  refuseIf(whyNoSmallStone(packet));
  const { buy_smallstone, panning_time, hitnumber } = settingsOf(setId);
  const inv = pay(player, buy_smallstone);
  count(player, ServerCounter.RawStones);
  const row = chance.pick(VQGambleSmallStoneTbl.getAllCfg());
  // Jade, signs and worths are all settled at the purchase; knocks only move `count`. `setId` is
  // kept with them, so that later steps use the settings it was bought under.
  const gjId = drawJade(chance, row);
  const stone = Object.assign(new GambleSmallStoneData(), {
    ...cut(chance, VQGambleSmallJadeTbl.getCfg(gjId)!, hitnumber),
    gsId: row.id,
    gjId,
    setId,
  });
  packet.str = toJson(stone);
  packet.eT = server.now + panning_time;
  return inv;
}

/** Its worth goes out once: with the last knock, or when the time for knocking is up. */
function deliver(player: Player): void {
  const packet = placeOf(player);
  const stone = packet && pavilionStone(packet);
  if (!stone || stone.mail) return;
  stone.mail = 1;
  packet.str = toJson(stone);
  // The last entry is the worth after all knocks, paid in full even if the player made none.
  const worth = stone.jiazhiArr.at(-1) ?? 0;
  const { pic: jade } = VQGambleSmallJadeTbl.getCfg(stone.gjId)!;
  sendMail(player, settingsOf(stone.setId).pendstonemail2, {
    values: [jade, worth],
    reward: [["GOLD", worth]],
    isPaid: true,
  });
}
