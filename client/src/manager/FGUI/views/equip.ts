import { views } from "../UIInfo";

/** Equipment and gems. */
export const equipViews = views({
  VQEquipCompareView: {},
  VQEquipExchangeView: {},
  VQEquipMainView: {},
  VQEquipReplace: {},
  VQEquipSuitView: {},
  VQEquipTipsView: {},
  VQEquipView: {},
  VQGemstoneTip: {},
  VQTipsNewEquipView: { overlay: true },
});
