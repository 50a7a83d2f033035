/*
 * Registers the three tabs of the pet lottery window under their page numbers, and opens or closes
 * that window when the event bus asks for it. The listener is attached in the constructor, so the
 * event is answered only once the controller has been constructed. The gift tab alone gets an
 * extra argument, which narrows the general present tab to `FindPet`.
 */
import { PresentEm } from "../../../message/enums";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, PageCtrlBase, PageMainCtrl, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQPresentTabCtr } from "../VQPresent/VQPresentTabCtr";

export enum LotteryPage {
  Pet = 0,
  Gift = 1,
  Exchange = 2,
}

export class VQPetLotteryCtrl extends PageCtrlBase {
  override uiInfo = UINameConst.VQPetLotteryView;
}

export class VQPetLotteryGiftCtrl extends VQPresentTabCtr {}

export class VQPetLotteryExchangeCtrl extends PageCtrlBase {
  override uiInfo = UINameConst.VQPetLotteryExchangeView;
}

/** The terrace where pets are called, with its gifts and its exchange. */
export class VQTreasureLotteryMainCtrl extends PageMainCtrl {
  static get ins(): VQTreasureLotteryMainCtrl {
    return single(VQTreasureLotteryMainCtrl);
  }

  override uiInfo = UINameConst.VQTreasureLotteryMainView;

  constructor() {
    super();
    this.registerCtrl(LotteryPage.Pet, VQPetLotteryCtrl);
    this.registerCtrl(LotteryPage.Gift, VQPetLotteryGiftCtrl, [PresentEm.FindPet]);
    this.registerCtrl(LotteryPage.Exchange, VQPetLotteryExchangeCtrl);
    // An event that carries nothing but the flag, such as `[true]`, lands on the Pet page.
    E.ins.on(
      EventName.VQ_OPEN_OR_CLOSE_TREASURE_LOTTERY_MAIN_VIEW,
      this,
      (opens: boolean, page = LotteryPage.Pet) =>
        this.openOrCloseMainView(opens, page, enumWindowAniType.None),
    );
  }
}
