/*
 * Works out the counts behind the dog's red dots from the player's own data. The classes share one
 * gate and a list of triggering events through VQDogReddotData, and each realRefresh writes its
 * results with setCount. The home class covers several dots at once and takes most of its numbers
 * from the calls module.
 */
import { CustomIndexEm, CustomKey, FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { ServerTime } from "../../utils/ServerTime";
import { compendiumCalls, feedingCalls, furnitureFlags, homeCalls, turntableCalls } from "./calls";
import { isBoxDue } from "./rules";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";

export class VQDogReddotData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Dog;
  protected override readonly triggers = [
    EventName.VQ_DOG_INTERACT_INIT,
    EventName.VQ_DOG_INTERACT_MSG,
    EventName.VQ_CLIENT_DATA_CHANGED,
  ];
}

/** Lit until the player has first visited the dog's home. */
export class VQDogUnlockReddotData extends VQDogReddotData {
  override realRefresh(): void {
    const hasVisited = DC.getCustomData(CustomIndexEm.VQDog, CustomKey.VQDogUnlock);
    // A flag that was never stored is falsy as well, so a new player gets the dot.
    this.setCount(VQReddotConst.dogUnlock, !hasVisited);
  }
}

export class VQDogDiaryReddotData extends VQDogReddotData {
  override realRefresh(): void {
    this.setCount(VQReddotConst.dogDiary, DC.selfVo.vq_partner.diaryArr.length);
  }
}

/** His needs, and what he can be given in his home. */
export class VQDogHomeReddotData extends VQDogReddotData {
  protected override readonly countsLater = true;
  /**
   * This replaces the inherited list instead of adding to it, so the two interact events are
   * repeated and VQ_CLIENT_DATA_CHANGED does not apply here.
   */
  protected override readonly triggers = [
    EventName.VQ_DOG_INTERACT_INIT,
    EventName.VQ_DOG_INTERACT_MSG,
    EventName.UPDATE_BAG,
    EventName.VQ_HANGUP_TIME_CHANGED, // boxes come, and things happen, by the clock alone
  ];

  override realRefresh(): void {
    const dog = DC.selfVo.vq_partner;
    // Returning here leaves the counts as they were; it does not set them to zero.
    if (!dog.isOpenInteract) return;
    // With mrTime at 0 a box is due at once, otherwise only after pet_mood_time has passed.
    this.setCount(VQReddotConst.dogBox, isBoxDue(dog, ServerTime.serverTime));
    this.setCount(VQReddotConst.dogHome, homeCalls());
    const flags = furnitureFlags();
    this.setCount(VQReddotConst.dogFeedBtn, feedingCalls());
    // One dot stands for all the furniture, so flags of 1, 0 and 1 give a count of 2.
    this.setCount(
      VQReddotConst.dogFurniture,
      flags.reduce((sum, flag) => sum + flag, 0),
    );
    this.setCount(VQReddotConst.dogTurntable, turntableCalls());
    this.setCount(VQReddotConst.dogDiaryCompendium, compendiumCalls());
  }
}
