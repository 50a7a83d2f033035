// Managers that only enter themselves in `game`, and are made when first asked for.
import "./module/jump/JumpView";
import "./module/VQActivity/VQActivityManager";
import "./module/VQAutoExplore/VQAutoExploreMgr";
import "./module/VQFly/VQFlyMgr";
import "./module/VQLevel/LevelMgr";
import "./module/VQMagicWeapon/VQMagicWeaponMgr";
import "./module/VQTask/TaskMainCtrl";
import "./module/VQNoviceGuide/VQNoviceGuideCtrl";
import "./module/VQNoviceGuide/VQNoviceGuideData";
import "./module/VQPet/PetMgr";
// Classes that sit on shared components.
import "./module/item/VQItem";
import "./module/VQHead/VQHead";
import "./module/VQPetEquip/VQPetEquipIcon";

import { Debug } from "./debug/Debug";
import { MainAirBaseCtrl } from "./manager/MainAirBaseCtrl";
import { PageMgr } from "./module/PageMgr";
import { PopupCtrl } from "./module/popup/PopupCtrl";
import { SettlementCtrl } from "./module/settlement/ctrl/SettlementCtrl";
import { VQCreatePlayerCtrl } from "./module/VQCreatePlayer/VQCreatePlayerCtrl";
import { DialogCtrl } from "./module/VQDialog/DialogCtrl";
import { VQFuyuanGetCtrl } from "./module/VQFuyuan/VQFuyuanGetCtrl";
import { VQGetNewFuncCtrl } from "./module/VQGetNewFunc/VQGetNewFuncCtrl";
import { VQShowItemCtrl } from "./module/VQShowItem/VQShowItemCtrl";
import { VQTipsLvUpCtrl } from "./module/VQTipsLvUp/VQTipsLvUpCtrl";
import { FGUITipsManager } from "./module/Tips/FGUITipsManager";
import { EquipMgr } from "./module/VQEquip/EquipMgr";
import { VQFloatPromptCtrl } from "./module/VQFloatPromptItem/VQFloatPromptCtrl";
import { FullScreenClickEffect } from "./module/VQFly/FullScreenClickEffect";
import { FriendMgr } from "./module/VQFriend/FriendMgr";
import { VQGuildMgr } from "./module/VQGuild/VQGuildMgr";
import { OtherPlayerMgr } from "./module/VQOtherPlayer/OtherPlayerMgr";
import { ItemUseMgr } from "./module/VQTips/ItemUseMgr";
import { VQFunctionOpenMgr } from "./module/VQFunctionOpen/VQFunctionOpenMgr";
import { reddotDataClasses } from "./module/VQReddot/data";
import { VQReddotManager } from "./module/VQReddot/VQReddotManager";

/**
 * Starts the features' managers, after the data centre and before the server's first message. The
 * player record is still empty: what needs it waits for `INIT_SELFSETOVER`. The order counts: the
 * popup queue before its executors.
 */
export const controllers: readonly (() => unknown)[] = [
  () => VQFloatPromptCtrl.ins,
  () => FGUITipsManager.ins,
  () => PopupCtrl.ins,
  () => SettlementCtrl.ins,
  () => VQCreatePlayerCtrl.ins,
  () => DialogCtrl.ins,
  () => VQFuyuanGetCtrl.ins,
  () => VQGetNewFuncCtrl.ins,
  () => VQShowItemCtrl.ins,
  () => VQTipsLvUpCtrl.ins,
  () => FullScreenClickEffect.ins,
  () => MainAirBaseCtrl.ins.init(),
  () => PageMgr.ins,
  () => EquipMgr.ins,
  () => ItemUseMgr.ins,
  () => OtherPlayerMgr.ins,
  () => FriendMgr.ins,
  () => VQGuildMgr.ins,
  () => Debug.init(),
];

/**
 * Started once the record and the server's time are known, right before the first view opens. The
 * red dots ask function opening for their gates.
 */
export const playerControllers: readonly (() => unknown)[] = [
  () => VQFunctionOpenMgr.ins.init(),
  () => VQReddotManager.ins.init(reddotDataClasses),
];
