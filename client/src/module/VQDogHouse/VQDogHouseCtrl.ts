import { timer } from "../../../../engine/core";
import {
  CustomIndexEm,
  CustomKey,
  DogDiaryAction,
  DogEventEm,
  DogInitAction,
  FunctionOpenType,
} from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { ServerTime } from "../../utils/ServerTime";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQDogDataBase } from "./VQDogDataBase";
import { VQDogNet } from "./VQDogNet";
import { VQDogBubble } from "./VQDogTypes";

type FurnitureWish = [bubble: VQDogBubble, since: number, isDone: 0 | 1];

/** Keeps the player's own dog by the server's clock, whatever is on the screen. */
export class VQDogHouseCtrl {
  static get ins(): VQDogHouseCtrl {
    return single(VQDogHouseCtrl);
  }

  readonly dataMgr = new VQDogDataBase(() => DC.selfVo.vq_partner, true);

  constructor() {
    VQDogNet.ins.dataMgr = this.dataMgr;
    E.ins.on(EventName.VQ_OPEN_OR_CLOSE_DOG_MAIN_VIEW, this, this.openOrClose);
    E.ins.on(EventName.VQ_DOG_INTERACT_INIT, this, this.onInit);
    E.ins.on(EventName.VQ_DOG_INTERACT_MSG, this, this.keepFurnitureWish);
    E.ins.on(EventName.HOURLY_TIME_SIGNAL, this, this.askForPages);
  }

  /** Once the functions are known. */
  init(): void {
    VQFunctionOpenMgr.ins.registerFunctionOpenNode(this, FunctionOpenType.Dog);
    E.ins.on(EventName.INIT_SELFSETOVER, this, this.renew);
    VQDogNet.openInteract(DogInitAction.Renew);
  }

  setOpenState(_id: number, open: boolean): void {
    if (open) VQDogNet.openInteract(DogInitAction.MoveIn);
  }

  /** His illness and his end follow the record at once, not at the next second. */
  checkNow(): void {
    this.tick();
  }

  /** Where the line was lost just as the function opened, he has not moved in yet. */
  private renew(): void {
    VQDogNet.openInteract(DogInitAction.Renew);
    this.setOpenState(FunctionOpenType.Dog, VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.Dog));
  }

  private openOrClose(open: boolean): void {
    const { VQDogHouseView } = UINameConst;
    if (!open) return FGUIManager.ins.closePanel(VQDogHouseView.uiName);
    if (VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.Dog, true))
      FGUIManager.ins.createOrOpenPanel2(VQDogHouseView, { showAni: enumWindowAniType.Scale });
  }

  private onInit(): void {
    this.keepFurnitureWish();
    VQDogNet.partnerLikeNumGet();
    timer.loop(1000, this, this.tick);
    this.tick();
  }

  /** Each hour may bring one, which is written once somebody asks. */
  private askForPages(): void {
    if (DC.selfVo.vq_partner.isOpenInteract) VQDogNet.diaryRequest(DogDiaryAction.Write);
  }

  private tick(): void {
    const wasDead = this.dataMgr.isDie;
    this.dataMgr.tick(ServerTime.serverTime);
    if (this.dataMgr.isDie !== wasDead) E.ins.event(EventName.VQ_DOG_IS_DIE, this.dataMgr.isDie);
  }

  /** Since when he has wished to use his furniture: the bubble that says so outlasts the run. */
  private keepFurnitureWish(): void {
    const place = [CustomIndexEm.VQDog, CustomKey.VQDogFurnitureBubbleTime] as const;
    const wish = DC.getCustomData<FurnitureWish>(...place);
    const isOpen = wish?.[2] === 0;
    const isWished = this.dataMgr.eventOf([DogEventEm.Furniture]) !== undefined;
    if (isWished === isOpen) return;
    const since = isWished ? ServerTime.serverTime : (wish?.[1] ?? 0);
    DC.setCustomData(...place, [VQDogBubble.Furniture, since, isWished ? 0 : 1]);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_OPEN_OR_CLOSE_DOG_MAIN_VIEW]: [open: boolean];
    [EventName.VQ_DOG_IS_DIE]: [isDie: boolean];
  }
}
