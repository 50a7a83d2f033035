import { unionSLGState } from "../../../../message/enums";
import { DC } from "../../../manager/DataCenter";
import { DateUtil } from "../../../utils/DateUitl";
import { ServerTime } from "../../../utils/ServerTime";
import { VQGuildMgr } from "../../VQGuild/VQGuildMgr";
import { ScienceEffect } from "../../VQGuildTechnology/rules";
import { VQGuildScienceMgr } from "../../VQGuildTechnology/VQGuildScienceMgr";
import { SLGArmyMgr } from "../mgr/SLGArmyMgr";
import { type MapEvent, VQGuildSLGDataMgr } from "../mgr/VQGuildSLGDataMgr";
import { attackSeconds } from "../rules/counts";
import { doneAt, journeyTo, marchCost } from "../rules/targets";

/** As the reports name it. */
export function placeWords(point: number): string {
  const [x = 0, y = 0] = VQGuildSLGDataMgr.ins.getGridTPosByPoint(point) ?? [];
  return `X${x},Y${y}`;
}

/** A mate who has found it, or waits there for a hand. */
function ownerWords({ xiezhuName }: MapEvent): string {
  const isOwn = xiezhuName === DC.selfVo.username;
  const owner = isOwn ? null : VQGuildSLGDataMgr.ins.getGuildUnionUserData(xiezhuName);
  return owner ? `${owner.nickname}的，` : "";
}

/**
 * Whose a target is, how far, and how often he has the strength for it; too tired, how long he
 * rests.
 */
export function wayTo(event: MapEvent): string {
  const { fightCount, _jinzhuCount, _fightLastTime } = SLGArmyMgr.ins;
  const { ins } = VQGuildSLGDataMgr;
  // A guest's tent stands in his own country.
  if (!ins.checkCurGuildIsSelfGuild()) return ownerWords(event) + placeWords(event.point);
  const from = ins.selfCampData?.point ?? 0;
  const far = `离你的帐篷 ${SLGArmyMgr.ins.getTwoPointKilometer(from, event.point)} 公里`;
  const cost = marchCost(event, VQGuildMgr.ins.selfGuildInfo?.fLv ?? 1);
  if (!cost) return ownerWords(event) + far;
  const left = cost.of === "attacks" ? fightCount : _jinzhuCount;
  if (left >= cost.count || cost.of === "pigAttacks")
    return `${far}，还能打${Math.floor(left / cost.count)}次`;
  const each = attackSeconds();
  const grown = (ServerTime.serverTime - _fightLastTime) % each;
  return `打累了，还要歇 ${DateUtil.getHMS_countdown((cost.count - left) * each - grown)}`;
}

/** How long a team is away if it goes there now, or where the one is that he has sent. */
export function journeyWords(event: MapEvent): string {
  const army = VQGuildSLGDataMgr.ins.getSelfUnionSLGUserData(event.guid);
  if (army) {
    const left = Math.max(0, doneAt(army) - ServerTime.serverTime);
    const where = army.state === unionSLGState.gohome ? "正在回来" : "已经去了";
    return `你的队伍${where}，还要 ${DateUtil.getShort_countdown(left)}`;
  }
  const from = VQGuildSLGDataMgr.ins.selfCampData?.point ?? 0;
  const faster = VQGuildScienceMgr.ins.getEffect(ScienceEffect.MarchSpeed);
  const { out, work, home } = journeyTo(event, from, event.point, faster);
  const [go, act, back] = [out, work, home].map((part) => DateUtil.getShort_countdown(part));
  return `去 ${go}，忙 ${act}，回 ${back}`;
}
