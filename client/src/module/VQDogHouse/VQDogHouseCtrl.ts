import { single } from "../../single";

export enum VQDogCondition {
  Die = 0,
  Ill = 1,
  Healthy = 2,
}

/** The dog's skeleton in a condition, and what he plays standing and walking. */
export interface DogLook {
  path: string;
  idle: string;
  run: string;
}

/** @standIn The dog's home. He is always well. */
export class VQDogHouseCtrl {
  static get ins(): VQDogHouseCtrl {
    return single(VQDogHouseCtrl);
  }

  readonly dataMgr = {
    getDogState: (): VQDogCondition => VQDogCondition.Healthy,
    getIdleOrRunPath: (condition: VQDogCondition): DogLook => ({
      path: `dynamic/skin/dog/${condition === VQDogCondition.Ill ? "ill" : "normal"}`,
      idle: "idle",
      run: "run",
    }),
  };
}
