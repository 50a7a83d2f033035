/*
 * Gathers the tab controllers of the feature modules into one object. Building a PageMgr runs its
 * field initialisers from top to bottom, and each one either constructs a controller or reads what
 * a static member of the controller's class gives. The constructor's body runs after them and
 * registers the tabs of the one window that has no field here. Nothing below calls the controllers
 * again: the fields just hold them for whoever asks.
 */
import { UINameConst } from "../manager/FGUI";
import { setTabs } from "../manager/FGUI/firstPages";
import { single } from "../single";
import { VQLevelMainCtr } from "./VQLadder/VQLevelMainCtr";
import { VQPetDescMainCtrl } from "./VQPetDesc/VQPetDescMainCtrl";
import { VQRoleCtrl } from "./VQRole/VQRoleCtrl";
import { VQAreaMainTabCtr } from "./VQArea/VQAreaMainTabCtr";
import { VQArenaCrossMainCtrl } from "./VQArenaCross/VQArenaCrossMainCtrl";
import { VQCollectionMainCtrl } from "./VQCollection/VQCollectionMainCtrl";
import { VQEquipMainCtrl } from "./VQEquip/VQEquipMainCtrl";
import { VQDailyMainCtrl } from "./VQDaily/VQDailyMainCtrl";
import { VQBigWorldCaveMainCtrl } from "./VQDifeng/VQBigWorldCaveMainCtrl";
import { VQPlayerLevel3MainCtrl } from "./VQPlayerLevel/VQPlayerLevel3MainCtrl";
import { VQPlayerLevelCtrl } from "./VQPlayerLevel/VQPlayerLevelCtrl";
import { VQGuildNewMainCtrl } from "./VQGuild/ctrl/VQGuildNewMainCtrl";
import { VQGuildGiftMainCtrl } from "./VQGuildGift/VQGuildGiftMainCtrl";
import { VQGuildHelpMainCtrl } from "./VQGuildHelp/VQGuildHelpMainCtrl";
import { VQGuildMineCtrl } from "./VQGuildMine/VQGuildMineCtrl";
import { VQGuildMirageCtrl } from "./VQGuildMirage/VQGuildMirageCtrl";
import { VQGuildTaskMainCtrl } from "./VQGuildTask/VQGuildTaskMainCtrl";
import { VQHuoShopMainCtrl } from "./VQHuoShop/VQHuoShopMainCtrl";
import { VQBlackMarketCtrl } from "./VQShop/VQBlackMarketCtrl";
import { VQBonusVoucherMainCtrl } from "./VQBonusVoucher/VQBonusVoucherCtr";
import { VQGambleStoneAuctionMainCtrl } from "./VQGambleStoneAuction/VQGambleStoneAuctionCtrl";
import { VQFashionMainCtrl } from "./VQFashion/VQFashionMainCtrl";
import { VQGachaCtrl } from "./VQGacha/VQGachaCtrl";
import { VQHQCtrl } from "./VQHQ/VQHQCtrl";
import { VQLingBaoDevelopMainCtrl } from "./VQLingBao/VQLingBaoDevelopMainCtrl";
import { VQLingBaoMainCtrl } from "./VQLingBao/VQLingBaoMainCtrl";
import { VQTreasureLotteryMainCtrl } from "./VQTreasureLottery/VQTreasureLotteryMainCtrl";
import { VQSacrificeMainCtrl } from "./VQSacrifice/VQSacrificeMainCtrl";
import { VQTeamMapBossCtrl } from "./VQTeamMapBoss/VQTeamMapBossCtrl";
import { PartnerMainCtrl } from "./VQPartner/PartnerMainCtrl";
import { VQTaskMainCtrl } from "./VQTask/VQTaskMainCtrl";

/** Makes the controllers of the windows with tabs, once, at start-up. A feature adds its own here. */
export class PageMgr {
  /**
   * Callers come through here to share one set of controllers. A plain new PageMgr() would run the
   * initialisers again and construct second copies of those made with new.
   */
  static get ins(): PageMgr {
    return single(PageMgr);
  }

  /**
   * Made with new, so a further new elsewhere would give a separate controller with its own state.
   * Code that needs this one has to read the field.
   */
  readonly areaCtrl = new VQAreaMainTabCtr();
  /**
   * Where the class offers a static member, that is read instead of calling new, which leaves it
   * to the class how its instance comes about.
   */
  readonly arenaCrossCtrl = VQArenaCrossMainCtrl.ins;
  readonly blackMarketCtrl = VQBlackMarketCtrl.ins;
  readonly bonusVoucherCtrl = VQBonusVoucherMainCtrl.ins;
  readonly caveCtrl = VQBigWorldCaveMainCtrl.ins;
  readonly collectionCtrl = VQCollectionMainCtrl.ins;
  readonly dailyCtrl = new VQDailyMainCtrl();
  readonly equipCtrl = new VQEquipMainCtrl();
  readonly fashionCtrl = VQFashionMainCtrl.ins;
  readonly gambleStoneAuctionCtrl = VQGambleStoneAuctionMainCtrl.ins;
  readonly gachaCtrl = VQGachaCtrl.ins;
  /**
   * The static member's name differs by class: inst here, ctrl for four of the guild controllers
   * below, ins for the others.
   */
  readonly hqCtrl = VQHQCtrl.inst;
  readonly guildCtrl = VQGuildNewMainCtrl.ctrl;
  readonly guildGiftCtrl = VQGuildGiftMainCtrl.ctrl;
  readonly guildHelpCtrl = VQGuildHelpMainCtrl.ctrl;
  readonly guildMineCtrl = VQGuildMineCtrl.ins;
  readonly guildMirageCtrl = VQGuildMirageCtrl.ins;
  readonly guildTaskCtrl = VQGuildTaskMainCtrl.ctrl;
  readonly huoShopCtrl = VQHuoShopMainCtrl.ins;
  readonly levelCtrl = VQLevelMainCtr.ins;
  readonly lingbaoCtrl = VQLingBaoMainCtrl.ins;
  readonly lingbaoDevelopCtrl = VQLingBaoDevelopMainCtrl.ins;
  readonly partnerCtrl = PartnerMainCtrl.ins;
  readonly petDescCtrl = new VQPetDescMainCtrl();
  readonly sacrificeCtrl = VQSacrificeMainCtrl.ins;
  readonly roleCtrl = new VQRoleCtrl();
  readonly playerLevel3Ctrl = new VQPlayerLevel3MainCtrl();
  readonly playerLevelCtrl = VQPlayerLevelCtrl.ins;
  readonly taskCtrl = VQTaskMainCtrl.ins;
  readonly teamMapBossCtrl = VQTeamMapBossCtrl.ins;
  readonly treasureLotteryCtrl = VQTreasureLotteryMainCtrl.ins;

  /**
   * Runs after the field initialisers, so an exception in one of them would leave this window
   * without its tabs too. pageFor ignores what it is passed and names the same page each time.
   */
  constructor() {
    // The arena's controller comes with its window.
    setTabs(UINameConst.VQArenaMainView, { pageFor: () => UINameConst.VQArenaViewNew });
  }
}
