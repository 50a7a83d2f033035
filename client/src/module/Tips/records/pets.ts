import type { DeputyGS2C } from "../../../../message/game/DeputyGS2C";
import { EventName } from "../../../manager/EventName";
import { TipsDataBase } from "../TipsDataBase";

/** What a pet is chosen for. */
export enum PetSelectEm {
  PutOn,
  Team,
  InCar,
  Convert,
}

export class VQPetSelectTipsData extends TipsDataBase {
  readonly eventName = EventName.PET_SELECT_TIP;
  type = PetSelectEm.PutOn;
  /** The pet that has the place now. */
  targetPet: DeputyGS2C | null = null;
  /** The type of pet to offer; 0 is any. */
  showType = 0;
  /** Pets that are not offered, by id. */
  except: readonly number[] = [];

  override reset(): void {
    this.type = PetSelectEm.PutOn;
    this.targetPet = null;
    this.except = [];
    this.showType = 0;
  }
}

export class VQPetRevertTipsData extends TipsDataBase {
  readonly eventName = EventName.PET_REVERT_TIP;
  pet: DeputyGS2C | null = null;

  override reset(): void {
    this.pet = null;
  }
}

export class VQPetChangeTipsData extends TipsDataBase {
  readonly eventName = EventName.PET_CHANGE_TIP;
  selectPet: DeputyGS2C | null = null;

  override reset(): void {
    this.selectPet = null;
  }
}

export class VQPetExchangeTipsData extends TipsDataBase {
  readonly eventName = EventName.PET_EXCHANGE_TIP;
}

export class TipsDeputyDetailData extends TipsDataBase {
  readonly eventName = EventName.TIPS_DEPUTY_DETAIL_VIEW;
  /** 0 no action, 1 enter the formation. Kept across resets. */
  operaType = 0;
  cfgId = 0;
  deputyData: DeputyGS2C | null = null;

  override reset(): void {
    this.cfgId = 0;
    this.deputyData = null;
  }
}

export class TipsSailorCollectionData extends TipsDataBase {
  readonly eventName = EventName.TIPS_SAILOR_COLLECTION_VIEW;
  /** 0 shown on gain, 1 inside the crew's details. Kept across resets. */
  type = 0;
}

declare module "../../../manager/E" {
  interface Payloads {
    [EventName.PET_SELECT_MSG]: [pet: DeputyGS2C];
  }
}
