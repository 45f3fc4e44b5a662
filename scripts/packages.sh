# Installs the named Debian packages that are missing, or prints the one command that does. Sourced, not run.
need_packages() {
    command -v dpkg-query >/dev/null || return 0
    local missing=() package
    for package in "$@"; do
        # Newer systems call some of them libasound2t64 and the like.
        grep -q 'ok installed' <(dpkg-query -W -f='${Status}\n' "$package" "${package}t64" 2>/dev/null) || missing+=("$package")
    done
    [ ${#missing[@]} -eq 0 ] && return 0
    if [ "$(id -u)" = 0 ]; then
        echo "Installing ${missing[*]}"
        local patient=(-o Acquire::Retries=5 -o DPkg::Lock::Timeout=300)
        {
            apt-get update "${patient[@]}" \
                && DEBIAN_FRONTEND=noninteractive apt-get install "${patient[@]}" -y --no-install-recommends "${missing[@]}"
        } >/tmp/brackwater-packages.log 2>&1 || { tail -20 /tmp/brackwater-packages.log >&2; return 1; }
    else
        echo "Please run: sudo apt-get install -y ${missing[*]}" >&2
        return 1
    fi
}
