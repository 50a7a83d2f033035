import { FGUIManager, UINameConst } from "../../manager/FGUI";

/** For a tester at the console: 0 opens the vault's rewards. */
export function openByHand(which: number): void {
  if (which === 0) FGUIManager.ins.createOrOpenPanel2(UINameConst.VQQinLingBaoKuRewardsView);
}
