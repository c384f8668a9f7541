// The tests run under the page's own rule: markup and script addresses only through the one function for them.
const rule = document.createElement('meta');
rule.httpEquiv = 'Content-Security-Policy';
rule.content = "require-trusted-types-for 'script'";
document.head.append(rule);
