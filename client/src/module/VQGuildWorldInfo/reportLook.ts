import type { SignKey } from "../../../../art/things";
import { slgMonsterType, unionSLGType } from "../../../message/enums";
import { signURL } from "../../../res/ui/VQCommon";
import { DC } from "../../manager/DataCenter";
import { VQGuildWarReportTbl, VQGuildWorldMonsterTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import type { FightReport } from "../VQGuildWorld/mgr/VQGuildFightInfoMgr";
import { SLGVisitMgr } from "../VQGuildWorld/mgr/SLGVisitMgr";
import { VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { targetRow } from "../VQGuildWorld/rules/targets";

const SIGNS: Record<unionSLGType, SignKey> = {
  [unionSLGType.monster]: "monster",
  [unionSLGType.shiqu]: "chest",
  [unionSLGType.jiemi]: "puzzle",
  [unionSLGType.zandou]: "attack",
  [unionSLGType.heishi]: "stall",
  [unionSLGType.wabao]: "shovel",
  [unionSLGType.jijie]: "rally",
  [unionSLGType.xiezhu]: "help",
  [unionSLGType.mowu]: "mirage",
  [unionSLGType.ewaijiangli]: "gift",
  [unionSLGType.yiji]: "ruin",
};
const [WON, LOST] = [1, 2];

export interface ReportLook {
  icon: string;
  title: string;
  desc: string;
  /** What the rewards are called. */
  rewardTitle: string;
  /** Who has won, where they fought at all. */
  result: string;
  place: string;
  time: string;
}

export function reportLook(info: FightReport): ReportLook {
  const { type, cfgID, isWin, usernames, time, point, fightGuid } = info;
  const row = VQGuildWarReportTbl.getAllCfg().find(
    (one) => one.type === type && one.subtype === (isWin ? WON : LOST),
  );
  const target = targetRow({ type, cfgid: cfgID })?.name ?? "";
  // A rally's words tell first how many there were.
  const values = row?.para2 ? [String(usernames.length), target] : [target];
  const fill = (text = "") => text.replace(/\{(\d)\}/g, (_, at) => values[Number(at)] ?? "");
  const [title, desc] = ownWords(info, target) ?? [
    row?.para2 ? target : fill(row?.name) || target,
    fill(row?.desc),
  ];
  return {
    icon: signURL(SIGNS[type]),
    ...{ title, desc },
    rewardTitle: row?.rewarddesc ?? "",
    result: !fightGuid ? "" : isWin ? "赢了" : "没打过",
    place: formatTilePosByPoint(point),
    time: DateUtil.pastTimeDesc(time),
  };
}

/** Where those of its row would not be true. */
function ownWords(info: FightReport, target: string): [title: string, desc: string] | undefined {
  const { type, isWin, usernames, cfgID } = info;
  if (wasHelped(info))
    return ["有人搭了把手", `${target}有着落了，是${nameOf(usernames[0])}去的。记得说声谢谢。`];
  const guest = wasVisited(info) && SLGVisitMgr.ins.otherMemberData[usernames[0]]?.nickname;
  if (guest) return ["有人来过", `${guest}到过${target}，拿了一点，留了张谢条。`];
  const kind = VQGuildWorldMonsterTbl.getCfg(cfgID)?.type as slgMonsterType | undefined;
  if (isWin && type === unionSLGType.monster && kind === slgMonsterType.sandworm)
    return [`赢了${target}`, `${target}打了个滚，还趴在原地，不记仇。`];
  if (isWin && type === unionSLGType.jijie && usernames.length === 1)
    return [target, `一个人使劲，${target}也挪了窝。`];
  return undefined;
}

/** The player has called for help, and a mate has come. */
const wasHelped = ({ type, usernames }: FightReport): boolean =>
  type === unionSLGType.xiezhu && !usernames.includes(DC.selfVo.username);

/** Somebody of another guild has been at his ruin. Who that is, `SLGVisitMgr` has to ask. */
export const wasVisited = ({ type, isWin }: FightReport): boolean =>
  type === unionSLGType.yiji && !isWin;

/** Of a member; he may have left since. */
export const nameOf = (username: string): string =>
  VQGuildMgr.ins.getGuildMemberData(username)?.nickname ?? "团友";

/** "X12,Y40"; 0 and 0 for a cell that is not on the map. */
export function formatTilePosByPoint(point: number): string {
  const [x, y] = VQGuildSLGDataMgr.ins.getGridTPosByPoint(point) ?? [0, 0];
  return formatTilePos(x, y);
}

/** Empty for somebody without a camp. */
export function getCampPosStr(username: string): string {
  const camp = VQGuildSLGDataMgr.ins.getUnionCampsiteData(username);
  const place = camp && VQGuildSLGDataMgr.ins.getGridTPosByPoint(camp.point);
  return place ? formatTilePos(...place) : "";
}

const formatTilePos = (x: number, y: number): string => `X${x},Y${y}`;
