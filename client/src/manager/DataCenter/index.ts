export { DataCenter } from "./DataCenter";
export { DC, GSMIns } from "./DC";
export { enumBlackboard } from "./enumBlackboard";
export { UserDataVo } from "./PlayerRecord";
export { SideBarState } from "./Platform";
export type { Inventory } from "./Stock";
