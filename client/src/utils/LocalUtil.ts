import { storage } from "../../../engine/host";

/** The keys of what the login keeps on the device. */
export enum LocalEnum {
  /** The ids of the notices that have been read. */
  notice = "vq_notice",
  last_serverID = "vq_last_serverID",
  /** The local channel's user name; never a password or a token. */
  voLoginDataNew = "vq_loginData",
  /** The user names that made way for another on this device, the latest first. */
  formerUsers = "vq_formerUsers",
  /** The edition of the agreements that the player has accepted. */
  privacy = "vq_privacy",
  /** The switches that were last in force here: the player's own come only with his record. */
  soundOff = "vq_soundOff",
  musicOff = "vq_musicOff",
}

/** Values of any JSON form on the device; with a user name, that player's own. */
export class LocalUtil {
  /** Nothing when the key is unset or its text is damaged. */
  static getAnyLocal<T = unknown>(key: string, user?: string): T | undefined {
    const text = storage.getItem(keyOf(key, user));
    try {
      return text ? (JSON.parse(text) ?? undefined) : undefined;
    } catch {
      return undefined;
    }
  }

  /** Nothing unless a list lies there: another version may have kept something else under the key. */
  static getLocalList<T>(key: string, user?: string): T[] | undefined {
    const kept = LocalUtil.getAnyLocal(key, user);
    return Array.isArray(kept) ? kept : undefined;
  }

  /** Storing nothing removes the key. */
  static setAnyLocal(key: string, value: unknown, user?: string): void {
    if (value === undefined) storage.removeItem(keyOf(key, user));
    else storage.setItem(keyOf(key, user), JSON.stringify(value));
  }
}

function keyOf(key: string, user?: string): string {
  return user ? `${key}@${user}` : key;
}
