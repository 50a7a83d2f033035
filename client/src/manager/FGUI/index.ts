export * from "./FGUIManager";
export * from "./FUIBase";
export * from "./MainViewData";
export * from "./NextViews";
export * from "./PageCtrlBase";
export * from "./PageMainCtrl";
export * from "./UIData";
export type { UIInfo, UIName } from "./UIInfo";
export { UINameConst } from "./UINameConst";
