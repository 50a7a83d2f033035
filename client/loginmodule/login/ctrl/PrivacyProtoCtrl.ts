import { single } from "../../../src/single";
import { LocalEnum, LocalUtil } from "../../../src/utils/LocalUtil";
import { AGREEMENTS, AGREEMENTS_EDITION } from "../const/agreements";
import { LoginE, PRIVACY_CHANGED } from "../event/LoginE";
import { ReadingView } from "../view/ReadingView";
import { UserReadTip } from "../view/UserReadTip";

/** The user agreement and the privacy policy, without which nobody enters. */
export class PrivacyProtoCtrl {
  static get ins(): PrivacyProtoCtrl {
    return single(PrivacyProtoCtrl);
  }

  private tip: UserReadTip | undefined;
  private reading: ReadingView | undefined;

  get isAgreed(): boolean {
    return LocalUtil.getAnyLocal(LocalEnum.privacy) === AGREEMENTS_EDITION;
  }
  set isAgreed(on: boolean) {
    LocalUtil.setAnyLocal(LocalEnum.privacy, on ? AGREEMENTS_EDITION : undefined);
    LoginE.ins.event(PRIVACY_CHANGED, on);
  }

  init(): void {
    LoginE.ins.event(PRIVACY_CHANGED, this.isAgreed);
  }

  /** Runs `goOn` at once if the player has agreed; otherwise asks first. */
  whenAgreed(goOn: () => void): void {
    if (this.isAgreed) return goOn();
    this.tip ??= new UserReadTip((link) => this.read(link));
    this.tip.ask(() => {
      this.isAgreed = true;
      goOn();
    });
  }

  /** `link` is the address in a tapped link: a key of `AGREEMENTS`. */
  read(link: string): void {
    this.reading ??= new ReadingView();
    this.reading.show(AGREEMENTS[link as keyof typeof AGREEMENTS]);
  }
}
