/*
 * A fixed table that ties each building of the campsite to the function that opens it, to its red
 * dot and to its story. Whoever reads it takes the entries from top to bottom, and that order does
 * not follow the story numbers: m_btn_shop with 8206 stands before m_petLottery with 8201. The
 * entries hold no state of their own, so whether a building is open or its dot is lit must be
 * asked elsewhere.
 */
import { FunctionOpenType as F } from "../../../message/enums";
import type { BuildingName } from "../../../res/ui/VQMainCampsite";
import { VQReddotConst as red } from "../VQReddot/VQReddotConst";

/**
 * A type is not unique: m_btn_yaominglu and m_comp_room both wait for F.YaoMingLu, and just the
 * first carries a story. An entry with a story has a type too, though not the reverse: mail and
 * dog open without one.
 */
export interface CampGate {
  name: BuildingName;
  /** Without one the building always stands open. */
  type?: F;
  /** The dot on its plate, and what its bubble says while that is lit. */
  red?: string;
  /**
   * Goes together with `red`: the table gives either both or neither.
   */
  hint?: string;
  /** The story with which it is built. */
  dialog?: number;
}

/** The buildings. Of several that wait to be built, the first here comes first. */
// oxfmt-ignore
export const campGates: readonly CampGate[] = [
  { name: "m_comp_daily" },
  { name: "m_comp_bag", red: red.campsiteBagEquipDecompose, hint: "旧装备该拆一拆了" },
  { name: "m_comp_store", red: red.campsiteBagDiscount, hint: "有只木匣快到时辰了" },
  { name: "m_comp_email", type: F.Mail, red: red.mail, hint: "有你的信" },
  { name: "m_comp_dog", type: F.Dog, red: red.dog, hint: "（汪）" },
  { name: "m_btn_shop", type: F.heiShiShop, red: red.campsiteShopTip, hint: "到了新货，别出声", dialog: 8206 },
  { name: "m_petLottery", type: F.FindPet, red: red.petLotteryPage, hint: "这儿有不要钱的，来看看", dialog: 8201 },
  { name: "m_comp_exp", type: F.HangUpExp, dialog: 8202 },
  { name: "m_comp_cave", type: F.Cave, dialog: 8203 },
  { name: "m_comp_fire", type: F.Partner, dialog: 8204 },
  { name: "m_comp_sjboss", type: F.DailyWanted, red: red.dailyWanted, hint: "贴了新告示", dialog: 8205 },
  { name: "m_btn_yaominglu", type: F.YaoMingLu, red: red.yaoMingLuRise, hint: "册子能添一笔了", dialog: 8207 },
  { name: "m_comp_room", type: F.YaoMingLu, red: red.yaoMingLuPlay, hint: "塔里有东西等你" },
  { name: "m_gem", type: F.Gem, red: red.gem, hint: "小的添几颗，拼成一颗大的", dialog: 8208 },
  { name: "m_comp_sercet", type: F.BossWanted, red: red.bossWanted, hint: "巷子里有你的份", dialog: 8209 },
  { name: "m_petTower", type: F.PetTower, red: red.playPetTowerReceive, hint: "灵兽从塔上捎了东西", dialog: 8210 },
  { name: "m_comp_rich", type: F.Expedition, red: red.playExpeditionDice, hint: "棋盘那边有你的份", dialog: 8211 },
  { name: "m_comp_difeng", type: F.WaBao, dialog: 8212 },
  { name: "m_horcrux", type: F.Horcrux, red: red.horcrux, hint: "灯里有人喊你", dialog: 8213 },
  { name: "m_animal", type: F.MythicalAnimals, red: red.mythicalAnimals, hint: "它在等你", dialog: 8214 },
  { name: "m_btn_auctionCompany", type: F.AuctionCompany, red: red.campsiteAuctionLedger, hint: "账本翻了新的一页", dialog: 8215 },
];
