/** All ways into an account: loaded together, so that choosing another way waits for nothing. */
export { claimGo, claimSheet } from './claim';
export { signInByEmail, v34Email } from './email-code';
export { socialStart, socialStop } from './handoff';
export { v310PkIn } from './passkeys';
export { doAccount } from './password';
export { xOtp, xOtpGo } from './phone-code';
export { openAccount } from './sign-in';
