/** How lands and side lines are pictured and described. */
import { ExploreEventType as Kind, UpgradeConditionType } from "../../../message/enums";
import * as T from "../../tbl";
import { VQResUrlEm } from "../../VQDefines";
import { isOffering } from "./rules";

interface Story {
  desc: string;
}

interface KindLook {
  prop: string;
  /** On the button that carries it out. */
  verb: string;
  sheet?: { getCfg(id: number): Story | undefined };
  /** For a kind without a sheet. */
  desc?: string;
}

const kinds: Record<Kind, KindLook> = {
  [Kind.SpecialItem]: { prop: "stoneBox", verb: "交给它", sheet: T.VQExploreSideEventItemTbl },
  [Kind.Dialogue]: {
    prop: "campFire",
    verb: "坐下聊聊",
    desc: "火堆边有人朝你招手，看样子憋了一肚子话。",
  },
  [Kind.TeamChallenge]: { prop: "drum", verb: "创建房间", sheet: T.VQExploreSideEventTeamFightTbl },
  [Kind.Shop]: { prop: "stall", verb: "逛逛", desc: "买得越多，摊主从桌子底下拿出来的越好。" },
  [Kind.Dixue]: { prop: "caveLair", verb: "下去看看", sheet: T.VQExploreSideEventDixueTbl },
  [Kind.MonsterReward]: {
    prop: "noticeBoard",
    verb: "看告示",
    desc: "告示一张压着一张，画得都不太像。",
  },
  [Kind.Minigame]: { prop: "leverOff", verb: "解谜", sheet: T.VQExploreSideEventMinigameTbl },
  [Kind.Artifact]: { prop: "bellPavilion", verb: "借给它", sheet: T.VQExploreSideEventArtifactTbl },
  [Kind.Element]: { prop: "skyRings", verb: "一起用力", sheet: T.VQExploreSideEventElementTbl },
  [Kind.Fight]: { prop: "enemyFlag", verb: "挑战", sheet: T.VQExploreSideEventFightTbl },
  [Kind.Notes]: { prop: "stele", verb: "收好", sheet: T.VQExploreSideEventNotesTbl },
  [Kind.Pet]: { prop: "nestLair", verb: "派它去", sheet: T.VQExploreSideEventPetTbl },
  [Kind.Power]: { prop: "stoneDoor", verb: "推开", sheet: T.VQExploreSideEventPowerTbl },
  [Kind.Room]: { prop: "portal", verb: "进入", sheet: T.VQExploreSideEventRoomTbl },
  [Kind.Roulette]: { prop: "lanternTree", verb: "转一转", sheet: T.VQExploreSideEventRouletteTbl },
  [Kind.Merchant]: { prop: "cart", verb: "打个招呼", sheet: T.VQExploreSideEventMerchantTbl },
};

const lookOf = (line: T.VQExploreSideEventTbl): KindLook => kinds[line.exploreSideType as Kind];

export function pictureOf(line: T.VQExploreSideEventTbl): string {
  if (line.exploreSideType === Kind.Fight)
    return `dynamic/figure/${line.icon.replace("portrait", "monster")}.png`;
  return `dynamic/prop/${isOffering(line) ? "altar" : lookOf(line).prop}.png`;
}

/** What it is, in a word. */
export const kindNameOf = (line: T.VQExploreSideEventTbl): string =>
  isOffering(line) ? "供奉" : line.note2;

export const idolURL = ({ spine }: T.VQIdleSideLvTbl, isAsleep = false): string =>
  `dynamic/ui/idol/${spine.split("/").at(-1)}${isAsleep ? "_asleep" : ""}.png`;

export const verbOf = (line: T.VQExploreSideEventTbl): string => lookOf(line).verb;

export function descOf(line: T.VQExploreSideEventTbl): string {
  const { sheet, desc = "" } = lookOf(line);
  return sheet?.getCfg(line.exploreSideEventId)?.desc ?? desc;
}

/** What a side line that is not open waits for. What stands there already only opens then. */
export function openingHint(
  { openConditionType, openConditionSubType: id }: T.VQExploreSideEventTbl,
  then: "出现" | "开门" = "出现",
): string {
  if (openConditionType === UpgradeConditionType.SideLine)
    return `完成“${T.VQExploreSideEventTbl.getCfg(id)?.name}”后${then}`;
  if (openConditionType === UpgradeConditionType.ExploreEvent) return `继续探宝后${then}`;
  return `头衔达到${T.VQPlayerLevelTbl.getCfg(id)?.lv_name}后${then}`;
}

export const landName = (mapId: number): string => T.VQBigMapInfoTbl.getCfg(mapId)?.name ?? "";

/** The kind of ground that a land is drawn with. */
export const landArt = (mapId: number): string =>
  T.VQBigMapInfoTbl.getCfg(mapId)?.res.replace("map_", "") ?? "forest";

/** A land with its landmark, for a row of lands: several have the same kind of ground. */
export const landBandURL = (mapId: number): string =>
  `${VQResUrlEm.bigWorldUIWorldListRes}bg_${mapId}.png`;
