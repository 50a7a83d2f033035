import { timer } from "../../../../engine";
import { enumInvZ7Z8Str, PopupType } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { PopupExecutor } from "../popup/PopupExecutor";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import type { VQGetNewPetData } from "../Tips/records/gains";
import { GetNewFrom } from "../VQFly/GetNewFrom";
import { VQFlyMgr } from "../VQFly/VQFlyMgr";

/** Gains whose pets have been his before: they leave the lineup, or a pet has been taken apart. */
const OLD_FRIENDS: readonly string[] = [enumInvZ7Z8Str.noPopSettlement, enumInvZ7Z8Str.petReturned];

/** Presents a new pet. */
export class VQGetNewPetCtrl extends PopupExecutor<VQGetNewPetData | number> {
  static get ins(): VQGetNewPetCtrl {
    return single(VQGetNewPetCtrl);
  }

  /** The pets whose popups are in the queue. */
  private readonly queued = new Set<number>();

  constructor() {
    super(PopupType.VQGetPet);
    E.ins
      .on(EventName.START_POPUP, this, (type: PopupType, record: unknown) => {
        const pet = type === PopupType.VQGetPet && (record as VQGetNewPetData).newPetInfo;
        if (pet) this.queued.add(pet.id);
      })
      .on(EventName.INVENTORY_ADD_GS2C, this, this.onGain);
  }

  /** Under its kind: of two alike one is presented. */
  owes({ newPetInfo }: VQGetNewPetData): [number, number] | undefined {
    return newPetInfo ? [newPetInfo.cfgId, newPetInfo.id] : undefined;
  }

  isPointless(id: number): boolean {
    return !DC.getDeputyById(id);
  }

  gainOf(id: number): Partial<InventoryAddGS2C> {
    return { deputyArr: [DC.getDeputyById(id)!] };
  }

  /** What he has missed comes by its id. */
  protected show(data: VQGetNewPetData | number): void {
    if (typeof data !== "number") {
      this.queued.delete(data.newPetInfo?.id ?? 0);
      return data.show();
    }
    const newPetInfo = DC.getDeputyById(data);
    if (!newPetInfo) return this.finish();
    Object.assign(FGUITipsManager.ins.getData(EventName.PET_GET_NEW), { newPetInfo }).show();
  }

  /** Whoever brings finds of his own has queued them within the same frame. */
  private onGain({ deputyArr, z7z8Str, reward_send }: InventoryAddGS2C): void {
    if (deputyArr.length === 0 || OLD_FRIENDS.includes(z7z8Str)) return;
    const pets = deputyArr.map((pet) => pet.copyOne());
    timer.frameOnce(1, pets, () => {
      const unseen = pets.filter(({ id }) => !this.queued.has(id));
      const finds = InventoryAddGS2C.with({ deputyArr: unseen, z7z8Str, reward_send });
      VQFlyMgr.inst.showSpecialItem(finds, GetNewFrom.LotteryMsg);
    });
  }
}
