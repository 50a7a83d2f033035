import { LocalUtil } from "./utils/LocalUtil";

export const VQ_Drop_ICON_URL = "dynamic/icon/VQdropIcon/";

export const EnumResUrl = {
  VQ_Drop_ICON_URL,
  VQ_MAIN_PASS: "dynamic/ui/VQMainPass/",
  /** The quality frames of cells. */
  VQ_EQUIP_ITEM_BG_URL: "dynamic/icon/VQiconQualityBg/",
} as const;

/** How a reward entry is presented. */
export enum ShowType {
  Show = 0,
  /** Without a showcase of its own. */
  NoShow = 1,
}

/** Whose fight a settlement closes. */
export enum FightSettlementType {
  /** Also a lost fight of the exploration. */
  mainLevel = 1,
  mainTower,
  BossWanted,
  BossTower,
  JiJingZhiTa,
  DailyWanted,
  Rogue,
  Anabasis,
  /** A mode whose settlement leads nowhere but back. */
  Other,
}

/** The look of the moment before a duel. */
export enum PVPStartViewC2Em {
  EliteJJC = 1,
}

/** Folders, each ending in "/", and single pictures that several features share. */
export const VQResUrlEm = {
  /** Skins: before the `res` of a skin's row. */
  skillBaseUrl: "dynamic/skin/",
  weaponSlotResUrl: "dynamic/weapon/",
  combatVFX: "dynamic/combatVFX/",
  exploreEffectUrl: "dynamic/uieffect/explore/",
  uiEffecReward: "dynamic/uieffect/reward/",
  /** Skeletons of the large scenes: the guild's world, camps, tents. */
  slgSpine: "dynamic/slg/",
  slgWheelBarrow: "dynamic/slg/prop/cart",
  slgResIcon: "dynamic/VQMapGridIcon/",
  npcHeadIcon: "dynamic/icon/VQportait/",
  immortalModeIconUrl: "dynamic/icon/immortal/",
  ACTIVITY_ENTRANCE_ICON_URL: "dynamic/activity/",
  chapterNameNotice: "dynamic/ui/chapter/",
  bigWorldUIRes: "dynamic/ui/bigWorld/",
  bigWorldUIWorldListRes: "dynamic/ui/bigWorld/list/",

  bg_lvup: "dynamic/ui/uibg/reward.jpg",
  bg_lose: "dynamic/ui/uibg/blackMask.jpg",
  BgHardStone: "dynamic/ui/uibg/growth.jpg",
  BgSunRay: "dynamic/part/rays.png",
  BgHalfSunWin: "dynamic/part/rays.png",
} as const;

/** The hint bubbles that show once on a device. Their numbers are stored there. */
export enum RZQiPaoTypeEm {
  Equip = 1,
  Pet = 2,
  AntiqueBao = 3,
}

export const RZQiPaoKey = "vq_RZQiPao";

export function isNeedShowRZQiPao(type: RZQiPaoTypeEm): boolean {
  return !shownBubbles().includes(type);
}

export function recordShowRZQiPao(type: RZQiPaoTypeEm): void {
  if (isNeedShowRZQiPao(type)) LocalUtil.setAnyLocal(RZQiPaoKey, [...shownBubbles(), type]);
}

function shownBubbles(): RZQiPaoTypeEm[] {
  return LocalUtil.getLocalList(RZQiPaoKey) ?? [];
}

export enum PetAndMonsterRestrainEm {
  None,
  PetRestrainMonster,
  MonsterRestrainPet,
}

/** Pages of the explore button: what a tap on it does. */
export enum ExploreBtnPage {
  Normal = 0,
  /** The stamina does not reach for a step. */
  Tired = 1,
  BagFull = 2,
  Offline = 3,
  Boss = 6,
  Fortune = 7,
  SquareBoss = 13,
  Auto = 16,
}

/** Pages of the main screen's `m_c1`. */
export enum MainViewState {
  Shown = 0,
  Hidden = 1,
  GuildWorld = 2,
  Away = 3,
}

/** Where a function area stands. */
export enum EntranceFrom {
  Main = 0,
  MainCampsite = 1,
}
