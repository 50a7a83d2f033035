import { pretendDevice } from "./device";
import { page } from "./page";
import { sound } from "./sound";
import { storage } from "./storage";

/** A new device with an empty storage, between tests. The transports stay as they are. */
export function resetHost(): void {
  pretendDevice({});
  page.reset();
  sound.reset();
  storage.reset();
}
