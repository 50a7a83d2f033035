import { GetGiftC2GS, OneGiftData } from "../../../client/message/game/BagMsg";
import { trialOfDay } from "../../../client/src/module/VQLevelTrial/rules";
import {
  GiftTbl,
  VQActivity1Tbl,
  VQSeasonTeaserGiftTbl,
  VQTrialGift1Tbl,
} from "../../../client/src/tbl";
import { dayNumber } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { grant } from "../../players";
import { Refused, refuse } from "../../refuse";
import { resetTime } from "../../resetTime";
import { runningOf } from "../activities/Activity";
import { seasonOf } from "../season/run";

/** `VQGift.type` of the packs behind a button; codes and the side bar have ways of their own. */
const BUTTON_GIFT = 1;

/** The packs that cost nothing, each claimed on the screen of its occasion. */
export function freePacks(server: GameServer): void {
  server.onRecord(GetGiftC2GS, getGift);
}

function getGift(player: Player, { cfgId }: GetGiftC2GS): void {
  const row = GiftTbl.getCfg(cfgId) ?? refuse(Refused.BadRequest);
  if (row.type !== BUTTON_GIFT) refuse(Refused.BadRequest);
  const { giftData } = player.data;
  let held = giftData.getOne(cfgId)?.[0];
  if (held && held.count >= row.count) refuse(Refused.AlreadyClaimed);
  if (!isOffered(player, cfgId)) refuse(Refused.NotOpen);
  if (!held) giftData.arr.push((held = OneGiftData.with({ cfgId })));
  held.count++;
  player.send(held);
  player.send(grant(player, row.reward));
}

/** A pack that belongs to no trial, season or activity is there for everybody. */
function isOffered(player: Player, id: number): boolean {
  const { data, server } = player;
  const trial = VQTrialGift1Tbl.getAllCfg().find(({ gift }) => gift === id);
  if (trial) {
    const day = dayNumber(data.svrOpenTime, server.now, resetTime());
    return trial === VQTrialGift1Tbl.getCfg(trialOfDay(day)?.id ?? 0);
  }
  const season = VQSeasonTeaserGiftTbl.getAllCfg().find(({ gift }) => gift === id);
  if (season) return season === VQSeasonTeaserGiftTbl.getCfg(seasonOf(player)?.row.id ?? 0);
  const hasIt = ({ value }: VQActivity1Tbl) => Number(value) === id;
  return !VQActivity1Tbl.getAllCfg().some(hasIt) || runningOf(player).some(({ row }) => hasIt(row));
}
