import { DateUtil } from "../../../utils/DateUitl";
import { ServerTime } from "../../../utils/ServerTime";
import { VQGuildMgr } from "../../VQGuild/VQGuildMgr";
import { ScienceEffect } from "../../VQGuildTechnology/rules";
import { VQGuildScienceMgr } from "../../VQGuildTechnology/VQGuildScienceMgr";
import { SLGArmyMgr } from "../mgr/SLGArmyMgr";
import { type MapEvent, VQGuildSLGDataMgr } from "../mgr/VQGuildSLGDataMgr";
import { attackSeconds } from "../rules/counts";
import { journeyTo, marchCost } from "../rules/targets";

/** As the reports name it. */
export function placeWords(point: number): string {
  const [x = 0, y = 0] = VQGuildSLGDataMgr.ins.getGridTPosByPoint(point) ?? [];
  return `X${x},Y${y}`;
}

/** How far a target is, and how often he has the strength for it; too tired, how long he rests. */
export function wayTo(event: MapEvent): string {
  const { fightCount, _jinzhuCount, _fightLastTime } = SLGArmyMgr.ins;
  const { ins } = VQGuildSLGDataMgr;
  // A guest's tent stands in his own country.
  if (!ins.checkCurGuildIsSelfGuild()) return placeWords(event.point);
  const from = ins.selfCampData?.point ?? 0;
  const far = `离你的帐篷 ${SLGArmyMgr.ins.getTwoPointKilometer(from, event.point)} 公里`;
  const cost = marchCost(event, VQGuildMgr.ins.selfGuildInfo?.fLv ?? 1);
  if (!cost) return far;
  const left = cost.of === "attacks" ? fightCount : _jinzhuCount;
  if (left >= cost.count || cost.of === "pigAttacks")
    return `${far}，还能打${Math.floor(left / cost.count)}次`;
  const each = attackSeconds();
  const grown = (ServerTime.serverTime - _fightLastTime) % each;
  return `打累了，还要歇 ${DateUtil.getHMS_countdown((cost.count - left) * each - grown)}`;
}

/** How long a team is away if it goes there now. */
export function journeyWords(event: MapEvent): string {
  const from = VQGuildSLGDataMgr.ins.selfCampData?.point ?? 0;
  const faster = VQGuildScienceMgr.ins.getEffect(ScienceEffect.MarchSpeed);
  const { out, work, home } = journeyTo(event, from, event.point, faster);
  const [go, act, back] = [out, work, home].map((part) => DateUtil.getShort_countdown(part));
  return `去 ${go}，忙 ${act}，回 ${back}`;
}
