import { device } from "../../engine/host/device";
import { http, type HttpReply } from "../../engine/host/http";
import type { Fields } from "../message/ZVSDKDefine";

/** What channel scripts need beside the platform: query texts, the device's kind, Base64, web requests. */
export class ZVSDKUtils {
  /** The raw value of a parameter of `target` ("?a=1&b=2"); null when it is missing or empty. */
  static GetQueryString(name: string, target: string): string | null {
    const pair = target
      .slice(1)
      .split("&")
      .find((piece) => piece.startsWith(`${name}=`));
    return pair?.slice(name.length + 1) || null;
  }

  /** A query text as a map, nothing decoded; of two parameters of one name the later counts. */
  static urlParm2Json(parm: string): Record<string, string> {
    const pieces = parm.replace(/^\?/, "").split("&");
    return Object.fromEntries(
      pieces.map((piece) => {
        const [name, value = ""] = piece.split("=");
        return [name, value];
      }),
    );
  }

  static AndroidOrIos(): "and" | "ios" | "h5" {
    if (/Android|HTC/i.test(device.userAgent) || /Linux/i.test(device.platform)) return "and";
    return /iPad|iPod|iPhone/i.test(device.userAgent) ? "ios" : "h5";
  }

  static encodeBase64(text: string): string {
    return btoa(Array.from(new TextEncoder().encode(text), (b) => String.fromCharCode(b)).join(""));
  }

  static decodeBase64(text: string): string {
    return ZVSDKUtils._utf8_decode(atob(text));
  }

  /** `bytes` has one character a byte. */
  static _utf8_decode(bytes: string): string {
    return new TextDecoder().decode(Uint8Array.from(bytes, (char) => char.charCodeAt(0)));
  }

  /** A GET with the fields as its query. */
  static sendAjax(url: string, fields: Fields): Promise<HttpReply> {
    return http.get(`${url}${url.includes("?") ? "&" : "?"}${formOf(fields)}`);
  }

  /** A POST with the fields as its form. */
  static PostFrom(url: string, fields: Fields): Promise<HttpReply> {
    return http.post(url, formOf(fields), { "Content-Type": "application/x-www-form-urlencoded" });
  }
}

function formOf(fields: Fields): string {
  const pairs = Object.entries(fields).map(([name, value]) => [name, String(value)]);
  return new URLSearchParams(pairs).toString();
}
