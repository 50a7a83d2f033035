/*
 * Feeds the dog's dots from a stored flag and from the diary; the shared gate and triggers sit in
 * a parent class that sets no count itself.
 */
import { CustomIndexEm, CustomKey, FunctionOpenType } from "../../../../message/enums";
import { DC } from "../../../manager/DataCenter";
import { EventName } from "../../../manager/EventName";
import { VQReddotConst } from "../VQReddotConst";
import { VQReddotData } from "../VQReddotData";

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
    // The flag is inverted, so a value that is missing or zero counts as not visited and passes
    // true.
    this.setCount(VQReddotConst.dogUnlock, !hasVisited);
  }
}

export class VQDogDiaryReddotData extends VQDogReddotData {
  /**
   * Replaces the inherited list of three events instead of adding to it.
   */
  protected override readonly triggers = [EventName.VQ_DOG_INTERACT_MSG];

  override realRefresh(): void {
    this.setCount(VQReddotConst.dogDiary, DC.selfVo.vq_partner.diaryArr.length);
  }
}
