/*
 * Answers taps on the camp's buildings by opening the matching screen, through an event, JumpView
 * or the panel manager. Most handlers first pass their building and its function to admits, which
 * looks at the lock shown on the building and either lets the tap through or has the closed
 * function reported. The class is abstract and creates no controls itself; it reads them from the
 * ui of the view that extends it.
 */
import { FunctionOpenType as F } from "../../../message/enums";
import type {
  CampBuilding,
  CampContent,
  UI_VQMainCampsiteView,
} from "../../../res/ui/VQMainCampsite";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { JumpView } from "../jump/JumpView";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQMythicalAnimalsUtils } from "../VQMythicalAnimals/VQMythicalAnimalsUtils";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { BarPage } from "../VQMain/BarPage";

const PANELS = { dog: 1217, partners: 1218, petTower: 1242 };

/** The taps of the buildings that only lead to a feature's screen. */
export abstract class CampEntrances extends BarPage<UI_VQMainCampsiteView> {
  get panel(): CampContent {
    return this.ui.m_panel.m_content;
  }

  onAuctionCompany(): void {
    if (this.admits(this.panel.m_btn_auctionCompany, F.AuctionCompany))
      JumpView.openNamed("VQAuctionCompanyView");
  }

  onClickGem(): void {
    if (this.admits(this.panel.m_gem, F.Gem))
      E.ins.event(EventName.VQ_OPEN_OR_CLOSE_GEM_MAIN_VIEW, true);
  }

  onClickYaoMingLu(): void {
    if (this.admits(this.panel.m_btn_yaominglu, F.YaoMingLu))
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQYaoMingLuMainView);
  }

  onClickEmail(): void {
    if (this.admits(this.panel.m_comp_email, F.Mail)) JumpView.openNamed("VQMailView");
  }

  _onClickPetLottery(): void {
    if (this.admits(this.panel.m_petLottery, F.FindPet))
      E.ins.event(EventName.VQ_OPEN_OR_CLOSE_TREASURE_LOTTERY_MAIN_VIEW, [true]);
  }

  onClickHQ(): void {
    if (this.admits(this.panel.m_horcrux, F.Horcrux))
      E.ins.event(EventName.VQ_HQ_MAIN_OPEN_CLOSE, [true]);
  }

  onClickDifengShop(): void {
    if (!this.admits(this.panel.m_btn_shop, F.heiShiShop)) return;
    E.ins.event(EventName.VQ_OPEN_OR_CLOSE_BLACK_MARKET_MAIN_VIEW, [true, 0, 0]);
    // Reached only when the building admits the tap, so a locked shop keeps its dot.
    VQReddotManager.ins.setReddotCount(VQReddotConst.campsiteShopTip, 0, true);
  }

  onClickBag(): void {
    if (this.admits(this.panel.m_comp_bag, F.None))
      E.ins.event(EventName.VQ_OPEN_OR_CLOSE_BAG_MAIN_VIEW, [true]);
  }

  onClickStore(): void {
    // No lock is checked here: the store opens whatever state its building is in.
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMainCampsiteBagView, {
      showAni: enumWindowAniType.Scale,
    });
  }

  onClickSecret(): void {
    if (this.admits(this.panel.m_comp_sercet, F.BossWanted))
      E.ins.event(EventName.VQ_OPEN_OR_CLOSE_BOSS_WANTED_VIEW, [true]);
  }

  onClickSjboss(): void {
    if (this.admits(this.panel.m_comp_sjboss, F.DailyWanted))
      JumpView.openNamed("VQDailyWantedView");
  }

  /** The kitchen leads nowhere. */
  onClickDaily(): void {}

  onClickRich(): void {
    if (!this.admits(this.panel.m_comp_rich, F.Expedition)) return;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.ExpeditionMainView);
    // The camp closes itself once the expedition screen has been requested; a refused tap has
    // returned above and leaves it open.
    this.close();
  }

  onClickRoom(): void {
    // Shares its function with onClickYaoMingLu but goes by its own building's lock.
    if (this.admits(this.panel.m_comp_room, F.YaoMingLu))
      E.ins.event(EventName.VQ_OPEN_OR_CLOSE_YML_PLAY_MAIN_VIEW, [true, 0]);
  }

  onClickAnimal(): void {
    // Asks the function directly rather than through admits, so no building's lock plays a part.
    if (VQFunctionOpenMgr.ins.isOpen(F.MythicalAnimals, true)) VQMythicalAnimalsUtils.open();
  }

  onClickFire(): void {
    if (this.admits(this.panel.m_comp_fire, F.Partner)) JumpView.jump(PANELS.partners);
  }

  onClickDog(): void {
    if (this.admits(this.panel.m_comp_dog, F.Dog)) JumpView.jump(PANELS.dog);
  }

  onClickPetTower(): void {
    if (this.admits(this.panel.m_petTower, F.PetTower)) JumpView.jump(PANELS.petTower);
  }

  /** A locked building only tells why its function is closed. */
  protected admits(building: CampBuilding, type: F): boolean {
    // Index 1 means unlocked. The lock as shown decides, not the function: a function may be open
    // while its building still waits at 0 to be built, and the tap is refused then.
    if (building.m_ctr_lock.selectedIndex === 1) return true;
    // Called for its message alone; the result is dropped, and the tap is refused even if the
    // function is open.
    VQFunctionOpenMgr.ins.isOpen(type, true);
    return false;
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_OPEN_OR_CLOSE_TREASURE_LOTTERY_MAIN_VIEW]: [opens: boolean, page?: number];
    [EventName.VQ_OPEN_OR_CLOSE_BLACK_MARKET_MAIN_VIEW]: [
      opens: boolean,
      page?: number,
      tab?: number,
    ];
    [EventName.VQ_OPEN_OR_CLOSE_BOSS_WANTED_VIEW]: [opens: boolean];
  }
}
