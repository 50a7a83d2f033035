import { RechargeMgr } from "../../manager/RechargeMgr";

/** The free pack for whoever comes in for the first time. */
export const TEA = 3501;

export const isTeaLeft = (): boolean => !RechargeMgr.checkGiftIsReward(TEA);
