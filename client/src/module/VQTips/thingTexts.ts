/** The words that a tip has for a reward key. */
import { enumItemType, FunctionOpenType, ItemKindEm } from "../../../message/enums";
import { game } from "../../game";
import { DC } from "../../manager/DataCenter";
import { admitsTitle } from "../../manager/DataCenter/rules/trade";
import {
  type ItemKey,
  VQChatBgTbl,
  VQCollectibleInfoTbl,
  VQExchangeCompanyTbl,
  VQHeadFrameTbl,
  VQPetTbl,
} from "../../tbl";
import { isFunctionOpen } from "../../tbl/neighbours";
import { ServerTime } from "../../utils/ServerTime";
import { StringUtils } from "../../utils/StringUtils";
import { ItemMgr } from "../item/ItemMgr";
import { laterUse } from "../item/laterUse";
import { hasForGood, hasLook } from "../item/secondPiece";
import { sparePrice } from "../VQDogHouse/rules";
import { isHadNow } from "../VQHeadTitle/rules/achievements";
import { isLit } from "../VQHQ/rules/lamps";
import { COMPASS } from "../VQTeam/rules";

const KIND_NAMES: Partial<Record<ItemKindEm, string>> = {
  [ItemKindEm.Currency]: "货币",
  [ItemKindEm.Equip]: "装备",
  [ItemKindEm.Pet]: "灵兽",
  [ItemKindEm.PetEquip]: "灵兽装备",
  [ItemKindEm.Collection]: "藏品",
  [ItemKindEm.Artifact]: "古董",
  [ItemKindEm.Badge]: "名牌",
};

const ITEM_TYPE_NAMES: Partial<Record<number, string>> = {
  [enumItemType.tp_1]: "材料",
  [enumItemType.tp_3]: "宝箱",
  [enumItemType.tp_5]: "宝石",
  [enumItemType.tp_7]: "福袋",
  [enumItemType.tp_9]: "碎片",
  [enumItemType.tp_11]: "自选",
  [enumItemType.tp_12]: "宝箱",
  [enumItemType.tp_13]: "狗食",
  [enumItemType.tp_14]: "时装",
  [enumItemType.tp_15]: "时装",
  [enumItemType.tp_17]: "魂灯",
  [enumItemType.tp_18]: "法宝",
  [enumItemType.tp_19]: "灵宝",
  [enumItemType.tp_20]: "碎片",
  [enumItemType.tp_21]: "自选",
  [enumItemType.tp_22]: "礼物",
  [enumItemType.tp_23]: "信物",
  [enumItemType.tp_24]: "装扮",
  [enumItemType.tp_25]: "家具",
  [enumItemType.tp_28]: "碎片",
  [enumItemType.tp_31]: "装扮",
};

/** Magic weapons and lingbao have item rows, but lie in no stack of the bag. */
const UNSTACKED: readonly number[] = [enumItemType.tp_18, enumItemType.tp_19];

export function kindName(key: ItemKey): string {
  const itemType = ItemMgr.ins.getConfig(key)?.type ?? 0;
  return KIND_NAMES[ItemMgr.getItemType(key)] ?? ITEM_TYPE_NAMES[itemType] ?? "道具";
}

/** Empty for what is not kept as an amount. */
export function stockText(key: ItemKey): string {
  const kind = ItemMgr.getItemType(key);
  if (kind !== ItemKindEm.Item && kind !== ItemKindEm.Currency) return "";
  if (UNSTACKED.includes(ItemMgr.ins.getConfig(key)?.type ?? 0)) return "";
  const ofDays = Number(key) === COMPASS ? (game.VQTeamCtrl?.data.doubleNum ?? 0) : 0;
  const count = DC.getItemCostNum(key) + ofDays;
  return count === 0 && hasTakenOut(key) ? "已拥有" : `拥有 ${StringUtils.convertNum(count)}`;
}

/** What hangs in the wardrobe, burns or is worn has left the bag. */
const hasTakenOut = (key: ItemKey): boolean =>
  hasForGood(key) ||
  isLit(DC.selfVo.vq_horcruxData, key) ||
  isHadNow(DC.selfVo.titleData, Number(key), ServerTime.serverTime);

/** The dog needs one of each piece of his home, and nobody wears a look twice. */
function spareText(key: ItemKey): string {
  if (ItemMgr.ins.getConfig(key)?.type === enumItemType.tp_25)
    return `小黄只要一件，多的折成${sparePrice(key)}汪汪币。`;
  return hasLook(key) ? "你已经有了，再得一件就化作云锦线。" : "";
}

/** What a head's or a chat's frame is worth to its owner. */
function frameText(key: ItemKey): string {
  const frames = [...VQHeadFrameTbl.getAllCfg(), ...VQChatBgTbl.getAllCfg()];
  const worth = frames.find(({ unlock }) => unlock === Number(key))?.have_des;
  return worth ? `拥有属性 ${worth}。` : "";
}

/** Whether the player may deal in it by now. */
export function isTraded(key: ItemKey): boolean {
  const goods = VQExchangeCompanyTbl.getCfg(Number(key));
  const isAdmitted = goods !== undefined && admitsTitle(goods, DC.selfVo.cLv);
  return isAdmitted && isFunctionOpen(FunctionOpenType.AuctionCompany);
}

/** Of some materials more comes in than is needed, of others never enough. */
const tradeText = (key: ItemKey): string =>
  isTraded(key) ? "多的能卖，缺的能买：拍卖行里有间交换行。" : "";

export function descriptionOf(key: ItemKey): [desc: string, more: string] {
  const row = ItemMgr.ins.getItemCfgOrCurrcencyCfg(key);
  if (row)
    return [
      row.desc,
      row.desc2 ?? (laterUse(key) || frameText(key) + spareText(key) || tradeText(key)),
    ];
  const id = Number(key);
  return [(VQPetTbl.getCfg(id) ?? VQCollectibleInfoTbl.getCollectibleCfg(id))?.desc ?? "", ""];
}
